#include "util/PageView.h"

#include "config/ConfigLoader.h"

std::shared_ptr<WebView> createPageView(Size size) {
    return WebView::create(size, {.failed = CFS("page_failed"), .browser = CFS("open_in_browser")});
}
