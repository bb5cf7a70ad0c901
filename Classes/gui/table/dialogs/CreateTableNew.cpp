/*
 * Builds the panel for stake, seats and options and passes the choice on when it is confirmed. The
 * base class is set up first, and the rows built after it follow offer_: switches, modes and
 * points appear only if the offer has them. The choice is kept nowhere but in the sliders and
 * boxes, which chosenStake(), onConfirm() and choose() read when they need it. loadViewChange()
 * alters what init() has built, so it has to come after it.
 */
#include "gui/table/dialogs/CreateTableNew.h"

#include <algorithm>
#include <functional>

#include "config/ConfigManager.h"
#include "engine/scene/Label.h"
#include "engine/widgets/CheckBox.h"
#include "engine/widgets/Slider.h"
#include "network/SocketZq.h"
#include "util/ButtonUtil.h"
#include "util/ConfigLoader.h"
#include "util/LabelUtil.h"
#include "util/Layout.h"

namespace {

constexpr Size panel{700, 450};
// Above the middle, in panels.
constexpr float titleLine = 0.42f, stakeLine = 0.14f, seatLine = -0.08f, optionLine = -0.2f, okLine = -0.35f;

std::shared_ptr<Label> label(const std::string& text, float scale, Color color = Color::white) {
    auto label = Label::create(text, "fonts/normal_40.fnt");
    label->setScale(scale);
    label->setColor(color);
    return label;
}

// A slider between a minus and a plus; `moved` hears of all three.
std::shared_ptr<Slider> addSlider(Node& group, Vec2 place, const char* thumb, int highest,
                                  const std::function<void()>& moved) {
    const auto slider = put(
        group, Slider::create("img/createtable/bar_full.png", "img/createtable/bar_off.png", thumb), place);
    slider->setHighest(highest);
    slider->onChange([moved](int) { moved(); });
    for (const int step : {-1, 1}) {
        // The button gets a bare pointer to the slider, so it must not outlive it; both go into
        // the same group.
        const auto button = ButtonUtil::createButtonWith2State(
            "img/createtable/btn1.png", "img/createtable/btn2.png", [slider = slider.get(), step, moved] {
                // At either end a further press leaves the value as it is.
                slider->setValue(std::clamp(slider->value() + step, 0, slider->highest()));
                moved();
            });
        button->setQuick();
        // step is also the sign of the side: with a slider 400 wide the buttons stand 268 to the
        // left and right of its middle.
        const Vec2 beside = place + Vec2{0.67f * slider->size().width * static_cast<float>(step), 0};
        put(group, button, beside)->setScale(1.1f);
        put(group, label(step < 0 ? "-" : "+", 1), beside + Vec2{step < 0 ? 0.f : -2.f, 8});
    }
    return slider;
}

// Reckons the thumb's middle from the value, in the coordinates of the slider's parent. Value 1 of
// 4 on a bar 400 wide at scale 1 lies 100 left of the middle. With a single choice, highest is 0;
// the divisor 1 then keeps the division valid and puts the thumb at the left end.
Vec2 thumbOf(const Slider& slider) {
    const float part = static_cast<float>(slider.value()) / static_cast<float>(std::max(slider.highest(), 1));
    return slider.position() + Vec2{(part - 0.5f) * slider.size().width * slider.scale(), 0};
}

int asNumber(const CheckBox& box) {
    return box.selected() ? 1 : 0;
}

}  // namespace

void CreateTableNew::init() {
    TableDialog::init(ConfigManager::getInstance().createTables);
    sheet_ = Layer::create();
    sheet_->setAnchorIgnored(false);
    put(*sheet_, NineSlice::create("img/dialog.png", panel), size().middle());
    titleLabel_ =
        put(*sheet_, Label::create(CFS("label_create_table"), "fonts/normal_50.fnt"), at(0.5f, titleLine));
    titleLabel_->setScale(0.8f);
    const auto cross = ButtonUtil::createButtonWithImage("img/button/setting_03.png", [this] { onCancel(); });
    // Sets the cross inside the upper right corner: a button of 50 by 50 has its middle 40 from
    // both edges.
    put(*sheet_, cross, size().middle() + panel.middle() - cross->size().middle() * 1.6f);
    // Has to exist before addStakeRow(), which colours it at once.
    confirmButton_ =
        put(*sheet_, ButtonUtil::createButtonWithImage("img/button/btn1.png", [this] { onConfirm(); }),
            at(0.5f, okLine));
    okLabel_ = put(*sheet_, label(CFS("ok"), 0.7f), confirmButton_->position() + Vec2{0, 7});

    addStakeRow();
    addSeatRow();
    if (offer_.terms.hasSwitches) addSwitches();
    if (offer_.terms.modes != TableTerms::OneMode) {
        const bool inOneWord = offer_.terms.modes == TableTerms::Pace;
        addModes(at(0, optionLine), inOneWord ? 0.5f : 0.45f, inOneWord ? 0.2f : 0.3f);
        confirmButton_->setScale(1.2f, 1);
    }
    // Comes after the button may have been widened, because addPoints() measures it to find how
    // far it can move.
    if (!offer_.pointValues.empty()) addPoints();
    openBoard(sheet_);
}

void CreateTableNew::loadViewChange() {
    changeMode_ = true;
    titleLabel_->setText(CFS("setting_change"));
    // The slider is only hidden: onConfirm() still reads the number of seats from it.
    playerGroup_->setVisible(false);
    // Bubble and amount hang in this group too, so they move down with the slider and thumbOf()
    // still fits.
    stakeGroup_->setPosition(0, -50);
}

// Across in parts of a window 1280 wide, whatever the real one is: the panel is the same in all. Up in
// panels.
Vec2 CreateTableNew::at(float x, float y) const {
    // at(0.37f, 0.14f) is 166.4 to the left of the middle and 63 above it.
    return size().middle() + Vec2{(x - 0.5f) * 1280, y * panel.height};
}

void CreateTableNew::addStakeRow() {
    stakeGroup_ = put(*sheet_, Node::create(), {});
    const auto bubble = Sprite::create("img/createtable/bg.png");
    bubble->setScale(0.8f);
    const auto amount = label("", 0.67f, Color::yellow);
    // Reads stakeSlider_, which is set only once addSlider() has returned, so it must not run
    // before that.
    const auto show = [this, bubble, amount] {
        bubble->setPosition(thumbOf(*stakeSlider_) + Vec2{0, 0.9f * bubble->size().height});
        amount->setPosition(bubble->position() + Vec2{0, 10});
        amount->setText(chosenStake().text);
        confirmButton_->setColor(chosenStake().allowed ? Color::white : Color::grey);
    };
    // Each value of the slider is an index into the stakes. There must be at least one stake,
    // since show() looks up the chosen one right away.
    stakeSlider_ = addSlider(*stakeGroup_, at(0.5f, stakeLine), "img/createtable/pointMoney.png",
                             static_cast<int>(offer_.stakes.size()) - 1, show);
    // Over the minus, where the bubble never comes.
    addLabel(*stakeGroup_, CFS("label_bet"), at(0.5f, stakeLine) + Vec2{-293, 60}, {.width = 85});
    stakeGroup_->add(bubble);
    stakeGroup_->add(amount);
    // Nobody has moved the slider yet, so the first amount, its place and the button's colour are
    // set here.
    show();
}

void CreateTableNew::addSeatRow() {
    playerGroup_ = put(*sheet_, Node::create(), {});
    put(*playerGroup_, label(CFS("label_number_player"), 0.7f), at(0.5f, (stakeLine + seatLine) / 2));
    const auto count = label("", 0.8f, Color::yellow);
    const auto show = [this, count] {
        count->setPosition(thumbOf(*playerSlider_) + Vec2{0, 5});
        count->setText(std::to_string(playerSlider_->value() + TableOffer::fewestSeats));
    };
    // The slider counts from the fewest seats, not from 0. If those were 2 and the most 4, its
    // values 0 to 2 would mean 2 to 4 seats.
    playerSlider_ = addSlider(*playerGroup_, at(0.5f, seatLine), "img/createtable/pointPlayer.png",
                              offer_.maxPlayers - TableOffer::fewestSeats, show);
    // Shrinks the bar alone; the buttons stay where addSlider() put them for the full width.
    // thumbOf() takes the scale into account, so the number still sits on the thumb.
    playerSlider_->setScale(0.8f);
    // Starts with the largest table on offer.
    playerSlider_->setValue(playerSlider_->highest());
    playerGroup_->add(count);
    show();
}

void CreateTableNew::addSwitches() {
    const auto addSwitch = [this](const std::string& caption, float x, bool ticksWhilePressed = false) {
        addText(caption, at(x - 0.02f, optionLine), 1);
        return addBox(at(x, optionLine), ticksWhilePressed);
    };
    typeBox_ = addSwitch(CFS("chan_ctable_co_ga"), 0.37f);
    guideBox_ = addSwitch(CFS("chan_ctable_huong_dan"), 0.57f, true);
    failBox_ = addSwitch(CFS("chan_ctable_u_den"), 0.72f);
    typeBox_->setSelected(true);
}

// They take the line of the button, which moves to the right, as far as the panel lets it.
void CreateTableNew::addPoints() {
    // The boxes are made in the order of pointValues, which choose() relies on. They stand 166.4
    // apart, the first 294.4 left of the middle.
    for (float x = 0.27f; const std::int64_t points : offer_.pointValues) {
        const auto box = pointBoxes_.emplace_back(addBox(at(x, okLine)));
        addText(std::to_string(points), box->position() + Vec2{0.65f * box->size().width, 0}, 0);
        x += 0.13f;
    }
    makeRadio(pointBoxes_);
    const float width = confirmButton_->boundingBox().width;
    // A button 200 wide would go 360 to the right, but is held at 240, which leaves 10 to the
    // panel's edge. One 100 wide goes its full 180.
    const float way = std::min(1.8f * width, (panel.width - width) / 2 - 10);
    confirmButton_->setPosition(confirmButton_->position() + Vec2{way, 0});
    okLabel_->setPosition(confirmButton_->position());
}

const TableOffer::Stake& CreateTableNew::chosenStake() const {
    // at() throws if the slider's value is no index into the stakes.
    return offer_.stakes.at(static_cast<std::size_t>(stakeSlider_->value()));
}

void CreateTableNew::onConfirm() {
    confirm(chosenStake(), playerSlider_->value() + TableOffer::fewestSeats, stakesToSitDown);
}

// The base class fills in its part first. The boxes are read under the same conditions under which
// init() made them; without the test for hasSwitches the three pointers would be null. A game
// played for points that offers no values gets 0.
void CreateTableNew::choose(TableOptions& options) const {
    TableDialog::choose(options);
    if (offer_.terms.playedForPoints)
        options.points = pointBoxes_.empty() ? 0 : offer_.pointValues.at(selectedOf(pointBoxes_));
    if (offer_.terms.hasSwitches) {
        options.type = asNumber(*typeBox_);
        options.guide = asNumber(*guideBox_);
        options.fail = asNumber(*failBox_);
    }
}

// Writes out what choose() has stored, under the same two conditions, so a game without points or
// switches sends none of these keys.
void CreateTableNew::addOptions(json::Object& setting, const TableOptions& options) const {
    if (offer_.terms.playedForPoints) setting.add("MF", options.points);
    // "T" a second time: that is how the server gets it.
    if (offer_.terms.hasSwitches)
        setting.add("G", options.guide).add("F", options.fail).add("T", options.type);
}
