#pragma once

#include "util/OnTopObjectUtil.h"

// The frame of the Velo edition's menus: a light shade, and a way out for the back key and for every tap that
// nothing in it takes.
class MenuPopup : public OnTopObjectUtil {
protected:
    void init();
    Node& content() { return *content_; }  // as large as the window

private:
    void dismiss();

    std::shared_ptr<Node> content_;
};
