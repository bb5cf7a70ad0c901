/*
 * Fetches JSON for a screen. getJson() and getAnyJson() both go through ask(), which has
 * answerOf() turn the reply into a document and hands it on. They differ in what they take for a
 * failure: the one a null answer, the other only a failed request.
 */
#include "util/WebService.h"

#include <rapidjson/error/en.h>

#include <string_view>
#include <utility>

#include "engine/base/Log.h"
#include "engine/net/Address.h"
#include "engine/net/Http.h"
#include "engine/scene/Node.h"
#include "util/ProgressUtil.h"

namespace {

void ask(Node* owner, const std::string& url, std::function<void(bool ok, const json::Value&)> onReply) {
    auto answered = whileAlive(owner, [onReply = std::move(onReply)](const Reply& reply) {
        onReply(reply.ok, answerOf(hostForLog(reply.url), reply));
    });
    Http::get(url, [answered = std::move(answered),
                    busy = ProgressUtil::showWhileHeld()](const Reply& reply) mutable {
        // Lets go of the overlay before the callback runs, and also when the owner is gone and
        // nobody is called.
        busy.reset();
        answered(reply);
    });
}

}  // namespace

json::Document answerOf(const std::string& service, const Reply& reply) {
    if (!reply.ok) {
        // A status of 0 means that no answer came at all.
        logs::warning(service, reply.status ? " answers " + std::to_string(reply.status) : " can't be had");
        return {};
    }
    std::string_view body = reply.body;
    if (body.starts_with("\xEF\xBB\xBF")) body.remove_prefix(3);  // a byte order mark
    json::Document answer = json::parse(body);
    if (answer.HasParseError())
        logs::warning(service, " answers no JSON: ", rapidjson::GetParseError_En(answer.GetParseError()));
    return answer;
}

void getJson(Node* owner, const std::string& url, std::function<void(const json::Value&)> onOk,
             std::function<void()> onFail) {
    ask(owner, url, [onOk = std::move(onOk), onFail = std::move(onFail)](bool, const json::Value& answer) {
        // A service that answers with a plain JSON null ends up in onFail too, just like a parse
        // error.
        if (!answer.IsNull()) return onOk(answer);
        if (onFail) onFail();
    });
}

void getAnyJson(Node* owner, const std::string& url, std::function<void(const json::Value&)> onAnswer) {
    ask(owner, url, [onAnswer = std::move(onAnswer)](bool ok, const json::Value& answer) {
        if (ok) onAnswer(answer);
    });
}
