/*
 * Lays out a board with the match, an amount field, the expected winnings and a button that sends
 * the bet. init() stores the match and the outcome first, because the adding methods and odds()
 * read them. From then on each change in the field recomputes the winnings from amount() and
 * odds(), and confirm() reads the same field again for the request.
 */
#include "gui/velo/football/BetDialog.h"

#include "gui/FormParts.h"
#include "gui/football/FootballData.h"
#include "gui/velo/football/TeamsLine.h"
#include "network/Spending.h"
#include "util/ButtonUtil.h"
#include "util/ConfigLoader.h"
#include "util/LabelUtil.h"
#include "util/Layout.h"
#include "util/StringUtil.h"

namespace {

constexpr Size boardSize{900, 430};
constexpr float leftEdge = 36, room = boardSize.width - 2 * leftEdge;
constexpr float teamsY = 374, betY = 288, amountY = 193.5f, winningsY = 129.6f, okY = 57.6f;

// The figure stands with who gets the start.
bool secondGives(const structLive& match) {
    // A figure of 0.5 for team A and none for team B makes team B the giver; with two zeros team A
    // counts as the giver.
    return match.handicapA != 0 && match.handicapB == 0;
}

// With a figure on both sides there is nothing to say.
std::string handicapText(const structLive& match) {
    if (match.handicapA != 0 && match.handicapB != 0) return "";
    // At least one of the two is zero here, so the sum is the other; two zeros give " 0".
    return ' ' + Football_Velo_JSONParser::convertRate(match.handicapA + match.handicapB);
}

std::shared_ptr<Label> addFrom(Node& board, const std::string& text, Vec2 at) {
    // The width is what remains up to the right margin: 828 for a label at the left edge, 364 for
    // one that starts at 500.
    auto label = addLabel(board, text, at, {.scale = 1, .width = leftEdge + room - at.x});
    label->setAnchor(0, 0.5f);
    return label;
}

}  // namespace

void BetDialog::init(const structLive& match, int outcome) {
    OnTopObjectUtil::init();
    match_ = match;
    outcome_ = outcome;
    const auto board = plainBoard(boardSize);
    // Takes the taps on the board itself, which would otherwise reach the handler below and close
    // the dialog.
    board->onTouch({});
    onTouch({.ended = [this](const Touch&) { remove(); }});

    addMatch(*board);
    addAmount(*board);
    winnings_ = addFrom(*board, "", {leftEdge, winningsY});
    // Needs both amount_ and winnings_, so it comes after the two are made.
    showWinnings();
    const auto ok = ButtonUtil::createButtonWithImage("img/button/btn1.png", [this] { confirm(); });
    addCaption(*put(*board, ok, {boardSize.width / 2, okY}), CFS("ok"), 1);
}

// The same whichever side was chosen.
void BetDialog::addMatch(Node& board) const {
    const bool second = secondGives(match_);
    const std::string& giver = second ? match_.teamB : match_.teamA;
    const std::string& taker = second ? match_.teamA : match_.teamB;
    put(board, teamsLine({match_.teamA, !second}, {match_.teamB, second}, 1, room),
        {boardSize.width / 2, teamsY});

    constexpr const char* small = "fonts/normal_30.fnt";
    const auto line = make<TextLine>(std::vector<TextLine::Part>{{CFS("dat_cuoc") + " :  "},
                                                                 {giver, true, small},
                                                                 {' ' + CFS("chap") + "  ", false, small},
                                                                 {taker, false, small},
                                                                 {handicapText(match_), true, small}},
                                     0.f);
    scaleToFit(*line, 1, room);
    put(board, line, {leftEdge, betY})->setAnchor(0, 0.5f);
}

void BetDialog::addAmount(Node& board) {
    const auto prompt = addFrom(board, CFS("nhap_so_gold") + " :  ", {leftEdge, amountY});
    // Starts where the prompt ends, so a longer translation moves the field and the odds after it.
    amount_ = FormParts::addField(board, {.at = {prompt->boundingBox().right(), amountY},
                                          .size = {250, 50},
                                          .anchor = {0, 0.5f},
                                          .kind = EditBox::Kind::Number,
                                          .longest = 9});
    amount_->onChange([this] { showWinnings(); });
    addFrom(board, " ( " + oddsText(odds(), 2) + " )", {amount_->boundingBox().right(), amountY});
}

double BetDialog::odds() const {
    return outcome_ == SecondTeam ? match_.oddsB : match_.oddsA;
}

std::int64_t BetDialog::amount() const {
    return StringUtil::stringtoLong(amount_->text());
}

void BetDialog::showWinnings() {
    winnings_->setText(StringUtil::fill(CFS("du_doan"), {payout(amount(), odds())}));
}

void BetDialog::confirm() {
    const json::Object bet{{"evt", "betfootball"}, {"AG", amount()}, {"Bet", outcome_}, {"ID", match_.id}};
    // Zero or less closes the dialog without asking; otherwise it stays open if ask() returns
    // false.
    if (amount() <= 0 || Spending::getInstance().ask(Wait::FootballBet, bet)) remove();
}
