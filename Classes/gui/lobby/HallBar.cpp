/*
 * Builds the hall's lower bar from two groups of buttons and a middle place shared by the prize
 * button and the logo. Sizes and positions are in the units of the 1280 wide box that
 * BottomBar::init sets up and scales, so that call comes first. Afterwards refreshNotify and
 * checkVisible bring the letter count and the middle up to date.
 */
#include "gui/lobby/HallBar.h"

#include "config/ConfigManager.h"
#include "engine/scene/Particles.h"
#include "gui/Features.h"
#include "platform/HostBridge.h"
#include "platform/Social.h"
#include "state/GameManager.h"
#include "util/ButtonUtil.h"
#include "util/Layout.h"

void BottomPanel::init() {
    BottomBar::init();
    const auto button = [this](const char* picture, std::function<void()> onClick) {
        return addBarButton(*this, picture, std::move(onClick), 0.9f);
    };
    put(*this, Sprite::create("img/logozq_2.png"), {640, 54.7f})->setSize({480, 80});
    logo_ = put(*this, Sprite::create("img/logozq.png"), {640, 39});

    // Half of 119 less 3 gives 56.5, the common centre line of both groups.
    const float height = box.height / 2 - 3;
    mail_ = button("img/button/homthu.png", [] { openFeature(Feature::Mailbox); });
    lineUp({0, height}, {{37, mail_},
                         {10, button("img/button/button2-2.png", [this] { offerFreeGold(this); })},
                         {10, button("img/button/btn_fanpage.png", [] {
                              Social::getInstance().openURL(ConfigManager::getInstance().fanpageURL);
                          })}});
    // This group is laid out from the right edge inwards, so the first entry is the outermost
    // button.
    lineUpLeft({box.width, height}, {{37, button("img/button/button4.png", opens(Feature::Rules))},
                                     {8, button("img/button/button3.png", opens(Feature::Feedback))},
                                     {10, button("img/button/btn_thanbai.png", opens(Feature::Champions))}});

    gift_ = addBarButton(*this, "img/button/doithuong_btn.png", opens(Feature::Gifts));
    gift_->setPosition(640, 54.7f);
    if (HostBridge::getInstance().checkDeviceCompatibleForFX()) {
        const auto sparks = Particles::create("spine/particle_doithuong/particle_texture.plist");
        sparks->setSource(gift_->size().middle() - Vec2{320, 370});
        gift_->add(sparks);
    }
    // Comes last because it uses both gift_ and logo_, which must exist by then.
    checkVisible();
}

void BottomPanel::refreshNotify() {
    // The old badge is taken off and a new one made for each count, so calling this again never
    // stacks badges. With no unread letters the mail button stays bare and unread_ stays null.
    if (unread_) unread_->remove();
    unread_ = nullptr;
    const int letters = GameManager::getInstance().user.unreadMails;
    if (letters < 1) return;
    unread_ = badge(std::to_string(letters), "fonts/normal_40.fnt", 0.67f);
    unread_->setPosition(mail_->size().width - 15, mail_->size().height - 10);
    mail_->add(unread_);
}

void BottomPanel::checkVisible() {
    // Exactly one of the two is visible, as they stand in the same place.
    const bool hasPrizes = !isSwitchedOff(FeatureId::prizes);
    gift_->setVisible(hasPrizes);
    logo_->setVisible(!hasPrizes);
}
