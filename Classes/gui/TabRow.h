#pragma once

#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "engine/widgets/Button.h"

// How the tabs of a row look.
struct TabLook {
    std::string lit = "img/button/tab_03.png";
    std::string unlit = "img/button/tab_05.png";
    float captionScale = 0.75f;  // smaller where a caption would not fit
};

// A row of tabs, of which one is lit and has its page on show. It lies at the origin of its screen, and the
// pages hang in that screen. Tabs are numbered from 0 as they are added.
//     tabs->add(CFS("recei_gold"), received, [](bool again) { SocketZq::getInstance().getMails(12); });
//     tabs->add(CFS("ket_bac"), safe, {});
//     tabs->spread(550, 10);
//     tabs->choose(0);
class TabRow : public Node {
public:
    static constexpr int none = -1;
    using Call = std::function<void(bool again)>;  // again: the tab was the chosen one already

    static std::shared_ptr<TabRow> create(TabLook look = {}) { return make<TabRow>(std::move(look)); }
    void init(TabLook look = {}) { look_ = std::move(look); }

    // Page and call may be empty, and tabs may share a page. It is hidden until its tab is chosen.
    int add(const std::string& caption, Vec2 centre, const std::shared_ptr<Node>& page, Call call);
    int add(const std::string& caption, const std::shared_ptr<Node>& page, Call call);  // placed later

    // Both place the visible tabs side by side about the window's middle; a hidden one takes no room.
    void spread(float y, float gap);
    void stretch(float y, float gap, float width);  // scaled, so that the tabs without gaps are that wide

    void choose(
        int index);         // as a finger does, without the click; `none` leaves no tab lit and no page shown
    void press(int index);  // with it
    int chosen() const { return chosen_; }

    void setClicks(bool clicks) { clicks_ = clicks; }  // on at first
    void setClicks(int index, bool clicks) { tabs_.at(index).clicks = clicks; }

    int count() const { return static_cast<int>(tabs_.size()); }
    const std::shared_ptr<Button>& tab(int index) const { return tabs_.at(index).button; }  // to hide it, say

private:
    struct Tab {
        std::shared_ptr<Button> button;
        std::weak_ptr<Node> page;
        Call call;
        bool clicks = true;
    };

    std::vector<Button*> visibleTabs() const;

    TabLook look_;
    std::vector<Tab> tabs_;
    int chosen_ = none;
    bool clicks_ = true;
};
