/*
 * Builds the menu as a column of buttons from one table of captions and functions. A click runs
 * the entry's function and then removes the menu. The order of the table is the order from top to
 * bottom.
 */
#include "gui/velo/SettingView_Velo.h"

#include "config/ConfigManager.h"
#include "engine/scene/Actions.h"
#include "gui/Features.h"
#include "gui/velo/MoreGameView.h"
#include "gui/velo/VeloParts.h"
#include "navigator/GameViewManager.h"
#include "platform/Social.h"
#include "util/ButtonUtil.h"
#include "util/ConfigLoader.h"
#include "util/SoundManager.h"

namespace {

void onMoreGame() {
    SoundManager::click();
    GameViewManager::getInstance().showAbove(MoreGameView::create(), 0, MoreGameView::shownTag);
}

void onGroup() {
    SoundManager::click();
    Social::getInstance().openURL(ConfigManager::getInstance().groupURL);
}

constexpr struct Entry {
    const char* caption;
    void (*open)();
} entries[]{
    {"setting_moregame", onMoreGame},
    {"setting_chat", [] { openFeature(Feature::LobbyChat); }},
    {"setting_group", onGroup},
    {"setting_help", [] { openFeature(Feature::Rules); }},
    {"setting_setting", [] { openFeature(Feature::Settings); }},
};

constexpr float solid =
    0.78f;  // of a button's height; the rest is a clear rim, which lies over its neighbours

// Both loops take half a second per round, so the button is darkest when it is largest.
void callForAttention(Node& button) {
    button.run(forever(sequence(scaleTo(0.25, 1.03f), scaleTo(0.25, 1))));
    button.run(forever(sequence(tintTo(0.25, {150, 150, 150}), tintTo(0.25, Color::white))));
}

}  // namespace

void SettingView_Velo::init() {
    MenuPopup::init();
    put(content(), Sprite::create("img/setting/bgsetting.png"), size().middle());
    float level = 1.93f;  // in buttons above the middle
    for (const Entry& entry : entries) {
        const auto button = UIButtonUtil::create("img/setting/button.png");
        const float height = button->size().height;
        // With a height of 100, the first centre lies 1.93 * 78 = 150.5 above the middle and each
        // next one 78.8 lower.
        put(content(), button, size().middle() + Vec2{0, level * solid * height});
        level -= 1.01f;
        // The negative margin, -11 for a height of 100, keeps the clear rim from taking a
        // neighbour's taps.
        button->setTouchMargin(0, (solid - 1) * height / 2);
        // The reference to the entry may outlive the loop, since the table is static.
        button->onClick([this, &entry] {
            entry.open();
            remove();
        });
        VeloParts::write(*button, CFS(entry.caption), 35, button->size().middle());
        if (&entry == entries) callForAttention(*button);
    }
}
