#include "util/WebService.h"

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
        std::string_view body = reply.body;
        if (body.starts_with("\xEF\xBB\xBF")) body.remove_prefix(3);  // a byte order mark
        const json::Document answer = json::parse(reply.ok ? body : "");
        if (answer.IsNull()) logs::warning("answer ", reply.status, " from ", hostForLog(reply.url));
        onReply(reply.ok, answer);
    });
    Http::get(url, [answered = std::move(answered),
                    busy = ProgressUtil::showWhileHeld()](const Reply& reply) mutable {
        busy.reset();
        answered(reply);
    });
}

}  // namespace

void getJson(Node* owner, const std::string& url, std::function<void(const json::Value&)> onOk,
             std::function<void()> onFail) {
    ask(owner, url, [onOk = std::move(onOk), onFail = std::move(onFail)](bool, const json::Value& answer) {
        if (!answer.IsNull()) return onOk(answer);
        if (onFail) onFail();
    });
}

void getAnyJson(Node* owner, const std::string& url, std::function<void(const json::Value&)> onAnswer) {
    ask(owner, url, [onAnswer = std::move(onAnswer)](bool ok, const json::Value& answer) {
        if (ok) onAnswer(answer);
    });
}
