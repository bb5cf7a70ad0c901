#pragma once

#include <functional>
#include <string>

#include "engine/Node.h"

// A panel in place of a web page: it shows the address, and a touch opens the page in the browser.
class WebView : public Node {
public:
    static std::shared_ptr<WebView> create(Size size) { return make<WebView>(size); }
    void init(Size size);

    void load(const std::string& address);
    const std::string& address() const { return address_; }

    void onStart(std::function<bool(const std::string& address)> call) {
        start_ = std::move(call);
    }  // may refuse
    void onFinish(std::function<void(const std::string& address)> call) { finish_ = std::move(call); }
    void onFail(std::function<void(const std::string& address)> call) { fail_ = std::move(call); }

private:
    std::string address_;
    std::function<bool(const std::string&)> start_;
    std::function<void(const std::string&)> finish_, fail_;
};
