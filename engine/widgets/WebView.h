#pragma once

#include <functional>
#include <string>

#include "engine/scene/Label.h"

// Stands where a web page belongs: a framed panel with the address. A touch opens the page in the browser.
class WebView : public Node {
public:
    static std::shared_ptr<WebView> create(Size size) { return make<WebView>(size); }
    void init(Size size);

    void load(const std::string& address);
    const std::string& address() const { return address_; }

    // Asked before an address is taken; false refuses it. Then told how it went.
    void onStart(std::function<bool(const std::string& address)> call) { start_ = std::move(call); }
    void onFinish(std::function<void(const std::string& address)> call) { finish_ = std::move(call); }
    void onFail(std::function<void(const std::string& address)> call) { fail_ = std::move(call); }

private:
    std::string address_;
    std::shared_ptr<Label> label_;
    std::function<bool(const std::string&)> start_;
    std::function<void(const std::string&)> finish_, fail_;
};
