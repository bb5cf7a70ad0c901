#pragma once

#include <functional>
#include <memory>
#include <string>

#include "engine/scene/Node.h"
#include "engine/widgets/PagePainter.h"

class Button;
class Label;
class WebPage;

// A web page to read: it scrolls, and its links work. Scripts never run, and there are no forms; for pages
// that need them a small button opens the browser. Without a page painter on the stage there is only that,
// and the address.
class WebView : public Node {
public:
    struct Words {
        std::string failed;   // in place of a page that can't be shown
        std::string browser;  // on the button
    };
    static std::shared_ptr<WebView> create(Size size, Words words) {
        return make<WebView>(size, std::move(words));
    }
    void init(Size size, Words words);

    // In place of what was there, also of a page that is still on its way. Nothing for an empty address.
    void load(const std::string& address);
    const std::string& address() const { return address_; }
    bool loading() const { return page_ != nullptr; }

    // Asked before an address is taken, from a screen or a link; false refuses it. Links that are no web
    // addresses ("sms:…") are only asked about. Then told how it went.
    void onStart(std::function<bool(const std::string& address)> call) { start_ = std::move(call); }
    void onFinish(std::function<void(const std::string& address)> call) { finish_ = std::move(call); }
    void onFail(std::function<void(const std::string& address)> call) { fail_ = std::move(call); }

private:
    class Sheet;

    void clear();
    void showFailure();
    void follow(const PagePainter::Link& link);

    Words words_;
    std::string address_;
    std::shared_ptr<Sheet> sheet_;
    std::shared_ptr<Node> waiting_;  // the sign that a page is on its way
    std::shared_ptr<Label> notice_;
    std::shared_ptr<Button> browser_;
    std::shared_ptr<WebPage> page_;
    std::function<bool(const std::string&)> start_;
    std::function<void(const std::string&)> finish_, fail_;
};
