#include <gtest/gtest.h>

#include "engine/widgets/WebView.h"
#include "support/TestStage.h"

namespace {

TEST(WebViewsTest, ATouchOpensThePageOutside) {
    TestStage stage;
    std::string log;
    bool works = true;
    stage.setBrowser([&](const std::string& address) {
        log += "open " + address + " ";
        return works;
    });
    const auto page = WebView::create({600, 400});
    page->setPosition(640, 360);
    stage.scene()->add(page);
    page->onStart([](const std::string& address) { return !address.starts_with("sms"); });
    page->onFinish([&](const std::string&) { log += "finished "; });
    page->onFail([&](const std::string& address) { log += "failed " + address + " "; });

    page->load("https://portal/rules");
    EXPECT_TRUE(stage.shown("https://portal/rules"));
    page->load("sms:789?body=TOPUP");
    stage.touch(page);
    EXPECT_EQ(log, "finished open https://portal/rules ");

    log.clear();
    works = false;
    stage.touch(page);
    EXPECT_EQ(log, "open https://portal/rules failed https://portal/rules ");

    log.clear();
    page->load("file:///etc/passwd");  // addresses come from the server
    stage.touch(page);
    EXPECT_EQ(log, "finished failed file:///etc/passwd ");
}

}  // namespace
