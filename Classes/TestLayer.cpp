/*
 * Builds a screen that tries out card rules and table parts on sample data. init creates the parts
 * and lays the sample hand, for which the shedding rules propose an answer; it has to run first,
 * since the other methods use the report, clock and board made there. showRows replaces the laid
 * rows and then has updateTextBinh name them from the cards on the screen.
 */
#include "TestLayer.h"

#include <algorithm>
#include <numbers>

#include "engine/base/Log.h"
#include "gui/maubinh/Layout.h"
#include "gui/maubinh/Result.h"
#include "gui/maubinh/RowNames.h"
#include "gui/shed/ShedPanel.h"
#include "gui/table/parts/AlarmClock.h"
#include "gui/table/parts/Felt.h"
#include "network/ServerChoice.h"
#include "network/ServerList.h"
#include "rules/Shedding.h"
#include "util/ConfigLoader.h"
#include "util/LabelUtil.h"
#include "util/Layout.h"

namespace {

constexpr struct {
    int hand[10]{9, 48, 50, 29, 42, 27, 28, 46, 33, 30};
    int toBeat = 34;
    Vec2 from{.12f, .71f};  // a seat, and those whose angles to it are logged
    Vec2 seats[5]{{.45f, .2f}, {.76f, .23f}, {.9f, .33f}, {.88f, .71f}, {.7f, .85f}};
    const char* name = "tester";
    const char* amount = "10000000";
    const char* note = "Thắng Sập Hầm tester(+6)";
    const char* notice = "Test 1 đoạn thông báo ngắn thật là ngắn, không phải là thông báo thật đâu ~~";
} sample;

constexpr CardStyle shedCards{&rules::decks::cuoiKhun};
constexpr int noticeZ = 100, resultsZ = 101;

}  // namespace

void TestLayer::init() {
    Layer::init();
    addFelt(*this, "img/table1.png", 0.9f, "");
    const auto notice =
        put(*this, Label::create(sample.notice, "fonts/normal_40.fnt"), size().middle(), noticeZ);
    // The limit is 30% of the layer's width, less the width of two dots in the same font.
    cutLabel(*notice, 0.3f * size().width - across(Label::create("..", "fonts/normal_40.fnt")->size().width));
    addButtons();
    addResults();
    report_ = put(*this, make<MauBinhRowNames>(), inWindow(.45f, .78f));
    clock_ = put(*this, make<AlarmClock>(AlarmClock::Style{.ringsAt = 25, .ticks = false}),
                 MauBinhLayout::clock());
    onTouch({});
    initPlayerCards();

    // Appended to the servers already known. If the list cannot be read, nothing is added.
    if (const auto servers = readServerList(CFS("Lip")))
        std::ranges::copy(*servers, std::back_inserter(ServerChoice::getInstance().serverList));
}

void TestLayer::addButtons() {
    const auto panel = put(*this, make<ShedPanel>(), {});
    // Only the pass button keeps its full size.
    for (const auto& button : {panel->pass, panel->deselect, panel->play}) {
        button->setVisible(true);
        if (button != panel->pass) button->setScale(0.9f);
    }
}

void TestLayer::addResults() {
    results_ = make<MauBinhResultBoard>(MauBinhResultBoard::Style{
        .picture = "img/dialog_bg_2.png", .divider = 30, .longNote = 76, .stays = 0});
    // Three copies of the note in each of four equal lines give the board a long text to fit in.
    const std::string note = sample.note;
    results_->fill(std::vector(
        4, MauBinhResultBoard::Line{sample.name, sample.amount, note + ", " + note + ", " + note}));
    add(results_, resultsZ);
}

void TestLayer::showResult() {
    results_->open();
}

void TestLayer::dismissResult() {
    results_->dismiss();
}

// --- The shedding games.

void TestLayer::initPlayerCards() {
    for (const Vec2 seat : sample.seats)
        testAngle(inWindow(sample.from.x, sample.from.y), inWindow(seat.x, seat.y));

    // A card is 8% of the layer's width, and the scale follows from the width of its face.
    const float width = 0.08f * size().width, scale = width / shedCards.faceSize().width;
    // The height shrinks as the layer widens: at a width of 960 the cards lie at 1.5 card heights,
    // at 1280 at 1.5 - 320 / 3200 = 1.4.
    const float y = shedCards.faceSize().height * scale * (1.5f - (size().width - 960) / 3200);
    const auto lay = [&](int code, Vec2 at) {
        const CardPtr card = put(*this, CardSprite::create(shedCards, code), at, 1);
        card->setScale(scale);
        return card;
    };
    // Starts behind the cards already held, so a second call adds none to the hand. A step of 0.9
    // card widths lets neighbours overlap by a tenth.
    for (std::size_t i = hand_.size(); i < std::size(sample.hand); ++i)
        hand_.push_back(
            lay(sample.hand[i], {0.31f * size().width + 0.9f * width * static_cast<float>(i), y}));
    // Earlier cards stay in toBeat_, so a second call asks the rules to beat two cards at once.
    toBeat_.push_back(lay(sample.toBeat, {300, 400}));

    rules::Codes held = codesOf(hand_);
    for (const int code : rules::shedTest.answer(codesOf(toBeat_), held)) {
        // The answer must name only codes from the hand, because the result of the search is used
        // without a test for the end.
        Node& card = **std::ranges::find(hand_, code, &CardSprite::code);
        card.setPosition(card.position() + Vec2{0, 20});
    }
}

void TestLayer::testAngle(Vec2 a, Vec2 b) {
    // Both points become vectors from the middle of the window, which is the corner of the angle.
    a -= inWindow(.5f, .5f);
    b -= inWindow(.5f, .5f);
    const float lengths = a.length() * b.length();
    // A point at the very middle has no direction; the cosine is then 1 and the angle 0. The clamp
    // is needed because rounding can push the quotient just past 1, where acos gives no number.
    const float cosine = lengths > 0 ? std::clamp((a.x * b.x + a.y * b.y) / lengths, -1.f, 1.f) : 1;
    const std::string angle = std::to_string(std::acos(cosine) * 180 / std::numbers::pi);
    logs::info("logangle = ", angle, ' ', angle, ", cos = ", std::to_string(cosine));
    // The sign of the cross product tells the sides apart. For a = (10, 0), b = (0, 10) gives -100
    // and "Ben phai", b = (0, -10) gives 100 and "Ben trai". Points in one line give 0 and count
    // as "Ben phai".
    logs::info(b.x * a.y - b.y * a.x < 2 ? "Ben phai" : "Ben trai");
}

// --- Three rows.

void TestLayer::showRows(const rules::Codes& codes) {
    // rows_ is emptied here whatever follows. Codes that are no whole hand thus clear the old
    // cards, leave the clock stopped and have the report shown for no cards.
    for (const CardPtr& card : std::exchange(rows_, {})) card->remove();
    clock_->stop();
    if (rules::isWholeHand(codes)) {
        for (int place = 0; const int code : codes) {
            // Row 1, column 2 lies at 0.62 + 0.16 = 0.78 of the width and at a height of 760 - 105
            // = 655.
            const Vec2 at{(0.62f + 0.08f * static_cast<float>(rules::columnOf(place))) * size().width,
                          760 - 105 * static_cast<float>(rules::rowOf(place))};
            rows_.emplace_back(put(*this, CardSprite::create(MauBinhLayout::cardStyle, code), at))
                ->setScale(0.5f);
            ++place;
        }
        clock_->start(30);
    }
    updateTextBinh();
}

void TestLayer::updateTextBinh() {
    report_->show(codesOf(rows_));
}
