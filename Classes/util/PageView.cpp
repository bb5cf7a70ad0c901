/*
 * Builds a web view whose two texts are looked up through CFS().
 */
#include "util/PageView.h"

#include "util/ConfigLoader.h"

std::shared_ptr<WebView> createPageView(Size size) {
    return WebView::create(size, {.failed = CFS("page_failed"), .browser = CFS("open_in_browser")});
}
