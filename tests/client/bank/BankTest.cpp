/*
 * Plays through the bank as the player sees it: letters with gold, transfers to others and the
 * safe. The safe has no storage of its own here: its notes are letters that the player has sent to
 * himself, so depositing is a transfer to his own name and taking out is claiming letters. Taps
 * change the screen at once, while the gold follows with the server's answer. Many tests therefore
 * deliver answers late, twice or not at all, and check that nothing is paid, told or shown
 * wrongly.
 */
#include <gtest/gtest.h>

#include "engine/widgets/CheckBox.h"
#include "gui/bank/BankViewPopup.h"
#include "support/MailClient.h"

namespace {

const std::string listRequest = R"({"evt":"15","T":12,"P":0})";
const std::string more = "img/bank/popup/+_on_btn.png";
// Places on the screen, found by touch: the stored notes of 50,000 and the note that can be put
// in.
constexpr Vec2 stored50K{240, 342.5f}, fresh50K{897, 329};

// The sender is the player's own name, which makes these letters notes of the safe. The ids run
// from 1, so a test can tell which notes were claimed.
std::vector<Post> ownNotes(int count, std::int64_t gold = 50'000) {
    std::vector<Post> letters;
    for (int id = 1; id <= count; ++id) letters.push_back({.id = id, .from = "ann", .gold = gold});
    return letters;
}

std::string total(const char* gold) {
    return StringUtil::fill(CFS("ket_sat_bank_total"), {gold});
}

void openSafe(MailClient& client, const std::vector<Post>& letters) {
    client.openBank(letters);
    client.tap(CFS("ket_bac"));
}

// Touching the stored notes opens the popup, which gets 0.3 seconds to appear; then each touch of
// the plus button adds one note. With 0 the popup is merely opened.
void choose(MailClient& client, int notes) {
    client.stage.touch(stored50K);
    client.stage.run(0.3);
    for (int i = 0; i < notes; ++i) client.touch(more);
}

TEST(Bank, ListsTheGoldThatOthersSentWithTheLastOnTop) {
    MailClient client;
    client.touch("img/button/2_1_03.png");
    EXPECT_EQ(client.sent(), Texts{listRequest});
    EXPECT_EQ(client.analyst.events, Texts{"BankClick"});
    EXPECT_TRUE(ProgressUtil::isShown());
    // The names have 16 and 17 letters. The first still fits; the second is cut to 14 letters and
    // three dots. Both are shown in small letters.
    client.receiveGold({{.from = "Sixteen_letters_", .gold = 1}, {.from = "seventeen_letters", .gold = 1}});
    EXPECT_TRUE(isAt(client.placeOfButton("seventeen_lett..."), {640, 360}));
    EXPECT_TRUE(isAt(client.placeOfButton("sixteen_letters_"), {640, 260}));
}

TEST(Bank, ARowsButtonClaimsItsLetterAndWaitsOnlyForGold) {
    for (const int gold : {5000, 0}) {
        MailClient client;
        client.openBank({{.id = 9, .gold = gold}});
        client.tap(CFS("receive"));
        // A letter with gold is claimed with T 2 and the client waits for the answer. One without
        // gold goes out with T 3 and no wait. In both cases the row disappears before anything is
        // answered.
        EXPECT_EQ(client.sent(),
                  Texts{gold ? R"({"evt":"15","T":2,"Arr":[9]})" : R"({"evt":"15","T":3,"Arr":[9]})"});
        EXPECT_FALSE(client.shows("hello"));
        EXPECT_EQ(ProgressUtil::isShown(), gold > 0);
    }
}

TEST(Bank, ALetterIsReadAndClaimedThere) {
    MailClient client;
    client.openBank({{.id = 9, .gold = 5000}});
    client.tap("hello");
    EXPECT_EQ(client.sent(), (Texts{R"({"evt":"15","T":1,"ID":9})", listRequest}));
    client.tap(CFS("receive"));
    EXPECT_EQ(client.sent(), (Texts{R"({"evt":"15","T":2,"Arr":[9]})", listRequest}));
    EXPECT_FALSE(client.shows(CFS("receive")));
    client.receive(R"({"evt":"31","AG":5000})");
    client.stage.run(2);
    // The player had 100,000, and the 5000 of the letter are added when the answer comes.
    EXPECT_TRUE(client.shows("105,000"));
}

TEST(Bank, OffersOnlyWhatIsSwitchedOn) {
    MailClient client;
    client.config.ingametransfer = false;
    client.config.disableGame("1009;");
    client.receiveProfile();
    client.openBank();
    EXPECT_FALSE(client.shows(CFS("send_gold")));
    EXPECT_FALSE(client.button("img/button/2_12.png"));
    // The two remaining tabs move together: each stands 119 from the middle of the screen at 640.
    EXPECT_TRUE(isAt(client.placeOfButton(CFS("recei_gold")), {521, 550}));
    EXPECT_TRUE(isAt(client.placeOfButton(CFS("ket_bac")), {759, 550}));
}

TEST(Bank, GetsThePlayerBackFromTheTopUpScreen) {
    MailClient client;
    client.openBank();
    client.touch("img/button/2_12.png");
    EXPECT_EQ(client.game.screenState, GameManager::TopUp);
    EXPECT_FALSE(client.stage.scene()->child(tags::bank));
    client.settle();
    client.stage.back();
    EXPECT_EQ(client.game.screenState, GameManager::Bank);
    // The bank is built anew on the way back and has to ask for its letters again.
    EXPECT_EQ(client.sent().at(0), listRequest);
}

TEST(Transfer, SendsTheOneChosenAmountToSomebodyElse) {
    MailClient client;
    client.openBank();
    client.tap(CFS("send_gold"));
    const auto boxes = client.all<CheckBox>();
    const auto name = client.all<EditBox>().at(0);
    // Clears the last dialog, enters the name and presses the button. The returned text is the
    // reason for a refusal, or empty if the transfer went out.
    const auto ok = [&](const std::string& to) {
        client.closeDialog();
        client.settle();
        name->setText(to);
        client.stage.touch({640, 120});
        return client.dialog();
    };
    EXPECT_EQ(ok("bob"), CFS("transfer_gold_note"));
    client.closeDialog();
    client.stage.touch({437.5f, 210});
    EXPECT_TRUE(boxes.at(4)->selected());
    // Choosing a second amount takes the mark off the first, so there is one amount to send.
    client.stage.touch({437.5f, 280});
    EXPECT_FALSE(boxes.at(4)->selected());
    EXPECT_EQ(ok(""), CFS("transfer_gold_note"));
    EXPECT_EQ(ok("ann"), CFS("not_allow_self_gold_trans"));
    EXPECT_EQ(client.sent(), Texts{});
    // Names are compared with their case: "ann" is the player himself, "Ann" is somebody else.
    for (const std::string to : {"bob", "Ann"}) {
        EXPECT_EQ(ok(to), "");
        EXPECT_TRUE(ProgressUtil::isShown());
        EXPECT_EQ(client.sent(), Texts{R"({"evt":"10","AG":100000,"Name":")" + to + "\"}"});
        client.receive(R"({"evt":"10","Cmd":"sent"})");
        EXPECT_EQ(client.dialog(), "sent");
        client.closeDialog();
        client.sent();
    }
    client.settle();
    // A touch on the chosen box clears it, and without an amount the transfer is refused again.
    client.stage.touch(boxes.at(2));
    EXPECT_EQ(ok("bob"), CFS("transfer_gold_note"));
}

// A double click, with an answer or a late list between its presses.
TEST(Transfer, GoesOutOnce) {
    constexpr Vec2 ok{640, 120};
    for (const bool answered : {true, false}) {
        MailClient client;
        client.openBank();
        client.tap(CFS("send_gold"));
        client.stage.touch({437.5f, 280});
        client.all<EditBox>().at(0)->setText("bob");
        client.stage.touch(ok);
        client.stage.step(0.05);
        answered ? client.receive(R"({"evt":"10","Cmd":"sent"})") : client.receiveGold({});
        // Press and release are separate here, so that the second click is under way while the
        // screen reacts to the message before it.
        client.stage.press(ok);
        client.stage.step(0.05);
        client.stage.release(ok);
        EXPECT_EQ(client.dialog(), answered ? "sent" : "");
        // Other messages may have gone out as well, so the transfers are counted instead of
        // comparing the whole list.
        EXPECT_EQ(std::ranges::count(client.sent(), R"({"evt":"10","AG":100000,"Name":"bob"})"), 1);
    }
}

// While the first may still be paid, a second one would be paid as well.
TEST(Transfer, IsNotSentAgainWhileItMayBeAnswered) {
    const std::string transfer = R"({"evt":"10","AG":100000,"Name":"bob"})";
    MailClient client;
    client.openBank();
    client.tap(CFS("send_gold"));
    client.stage.touch({437.5f, 280});
    client.all<EditBox>().at(0)->setText("bob");
    // Removes the old popup first, so that one found afterwards belongs to this press. The step of
    // 0 lets the stage react without letting time pass.
    const auto press = [&client] {
        SystemPopup::remove();
        client.stage.touch({640, 120});
        client.stage.step(0);
        return client.sent();
    };
    EXPECT_EQ(press(), Texts{transfer});
    // The presses come 12.1 and 112.1 seconds after the transfer. Both are turned down with a
    // popup, although the usual wait may be long over.
    for (const double seconds : {12.1, 100.}) {
        client.stage.run(seconds);
        EXPECT_EQ(press(), Texts{});
        EXPECT_EQ(client.popup(), CFS("not_answered"));
    }
    // Now 122.1 seconds have passed. The client stops expecting an answer, tells the player that
    // the outcome is unknown and lets him send again.
    client.stage.run(10);
    EXPECT_EQ(client.dialog(), CFS("outcome_unknown"));
    client.press(0);
    EXPECT_EQ(press(), Texts{transfer});

    client.connect();  // on this one it won't be answered
    client.receive(LoginResponsePacket{"ann", 501});
    EXPECT_EQ(client.dialog(), CFS("outcome_unknown"));
}

TEST(Transfer, ItsTermsDependOnTheRank) {
    const std::pair<int, const char*> cases[] = {
        {3, "Phí chuyển: 7%"}, {12, "Phí chuyển: 0%"}, {0, "Bạn cần đạt VIP 1 để dùng tính năng này."}};
    // Without a rank there are no amounts to choose, just the text that says what is needed.
    for (const auto& [rank, text] : cases) {
        MailClient client({.vip = rank});
        client.openBank();
        client.tap(CFS("send_gold"));
        EXPECT_TRUE(client.shows(text)) << text;
        EXPECT_EQ(client.all<CheckBox>().size(), rank > 0 ? 6U : 0U);
    }
}

TEST(Safe, IsForHigherRanksAndForWhoeverHasSomethingInIt) {
    MailClient client;
    client.config.bank.vipminsafe = 4;
    const std::string needed = StringUtil::fill(CFS("need_vip"), {4});
    openSafe(client, {});
    // A note that arrives while the demand for a higher rank is on screen does not change it, not
    // even when the tab is tapped again. The bank is therefore opened afresh below.
    client.receiveGold(ownNotes(1));
    client.tap(CFS("ket_bac"));
    EXPECT_TRUE(client.shows(needed));
    EXPECT_FALSE(client.shows(CFS("ket_sat_gui")));

    client.stage.back();
    // One letter of 9,000,000 is enough to open the safe despite the low rank, and it counts in
    // the total.
    openSafe(client, ownNotes(1, 9'000'000));
    EXPECT_FALSE(client.shows(needed));
    EXPECT_TRUE(client.shows(total("9,000,000")));
    client.tap(CFS("recei_gold"));  // there is no note for that much
    client.tap(CFS("receive"));
    client.settle();
    client.tap(CFS("ket_bac"));
    EXPECT_TRUE(client.shows(total("0")));
}

TEST(Safe, TakesANoteFromWhoeverCanPayIt) {
    // One short of the note's value. Exactly 50,000, set below, is enough.
    MailClient client({.gold = 49'999, .name = "PlayerOne"});
    openSafe(client, {});
    client.stage.touch(fresh50K);
    EXPECT_EQ(client.dialog(), CFS("not_enought_gold"));
    client.closeDialog();
    client.game.user.gold = 50'000;
    client.stage.touch(fresh50K);
    // The deposit is a transfer to the player's own name, which the transfer tab refuses. It
    // counts in the total once it has come back as a letter.
    EXPECT_EQ(client.sent(), Texts{R"({"evt":"10","AG":50000,"Name":"PlayerOne"})"});
    client.receiveGold({{.from = "PlayerOne", .gold = 50'000}});
    EXPECT_TRUE(client.shows(total("50,000")));
}

TEST(Safe, GivesBackAsManyNotesAsWereChosen) {
    MailClient client;
    openSafe(client, ownNotes(5));
    EXPECT_TRUE(client.shows("5"));
    choose(client, 5);
    // All five are chosen, so the plus button has its other picture and this touch adds nothing.
    // Two touches of minus then leave three.
    client.touch("img/bank/popup/+_btn.png");
    for (int i = 0; i < 2; ++i) client.touch("img/bank/popup/-_on_btn.png");
    client.tap(CFS("ok"));
    EXPECT_EQ(client.sent(), Texts{R"({"evt":"15","T":2,"Arr":[1,2,3]})"});
    EXPECT_TRUE(client.shows("2") && client.shows(total("100,000")));
    client.receive(R"({"evt":"31","AG":50000})");
    // The two sums of 150,000 have different origins. The gold is 100,000 plus the 50,000 of this
    // answer; the dialog tells three notes of 50,000.
    EXPECT_EQ(client.game.user.gold, 150'000);
    EXPECT_EQ(client.dialog(), StringUtil::fill(CFS("nhan_ag_tu_ngan_hang"), {"150,000"}));
    EXPECT_EQ(client.sent().at(0), R"({"evt":"uag"})") << "this may have been the answer for all three";
}

// Some servers answer once for all notes, others once for each.
TEST(Safe, TellsOneSumForAllNotes) {
    // In both cases 20 notes of 50,000 must be told as 1,000,000 in a single dialog, with none
    // left after it is closed.
    for (const int answers : {1, 20}) {
        MailClient client;
        openSafe(client, ownNotes(20));
        choose(client, 20);
        client.tap(CFS("ok"));
        // A letter without gold taken meanwhile must not disturb the sum that is still to be told.
        client.mail.take({std::make_shared<MailData>(MailData{.id = 99})});  // a plain letter
        for (int i = 0; i < answers; ++i) client.receive(R"({"evt":"31","AG":50000})");
        EXPECT_EQ(client.dialog(), StringUtil::fill(CFS("nhan_ag_tu_ngan_hang"), {"1,000,000"}));
        client.press(0);
        EXPECT_EQ(client.dialog(), "");
    }
}

TEST(Bank, TellsWhatHasComeOfALetter) {
    MailClient client;
    client.openBank({{.id = 9, .gold = 5000}});
    client.tap(CFS("receive"));
    for (int times = 0; times < 2; ++times) {  // whatever comes is told
        // For a letter the sum in the answer is told, 4650, and not the 5000 that the letter
        // promised.
        client.receive(R"({"evt":"31","AG":4650})");
        EXPECT_EQ(client.dialog(), StringUtil::fill(CFS("nhan_ag_tu_ngan_hang"), {"4,650"}));
        client.press(0);
    }
}

TEST(Bank, ShowsAgainWhatTheServerHasNotGivenOut) {
    MailClient client;
    std::vector<Post> letters = ownNotes(3);
    letters.push_back({.id = 9, .gold = 5000});
    client.openBank(letters);
    // Delivers a refusal. The client has taken the letters off the screen already, so it must ask
    // for the list once and show again what that list still holds.
    const auto refuse = [&] {
        client.receive(R"({"evt":"13","data":"Not now"})");
        EXPECT_EQ(client.dialog(), "Not now");
        client.press(0);
        EXPECT_EQ(std::ranges::count(client.sent(), listRequest), 1);
        client.receiveGold(letters);
        client.settle();
    };
    client.tap(CFS("receive"));
    EXPECT_FALSE(client.shows("hello"));
    refuse();
    EXPECT_TRUE(client.shows("hello"));
    client.tap(CFS("ket_bac"));
    choose(client, 3);
    client.tap(CFS("ok"));
    EXPECT_TRUE(client.shows(total("0")));
    refuse();
    EXPECT_TRUE(client.shows(total("150,000")));
}

TEST(Safe, WhatWasTakenStaysAwayFromOlderLists) {
    // Delivers a list with this many notes and returns how many of them the safe shows.
    const auto shown = [](MailClient& client, int notes) {
        client.receiveGold(ownNotes(notes));
        return client.mail.safe50K.size();
    };
    for (const bool isAnswered : {true, false}) {
        MailClient client;
        openSafe(client, ownNotes(3));
        // This request goes out before the notes are taken, the next one after. Both lists still
        // name all three notes, and both times the two taken ones must stay hidden, or they could
        // be claimed twice.
        Mail::askFor(Mail::List::Gold);
        client.stage.run(0.5);
        choose(client, 2);
        client.tap(CFS("ok"));
        client.stage.run(1);
        Mail::askFor(Mail::List::Gold);
        EXPECT_EQ(shown(client, 3), 1U);
        if (isAnswered) client.receive(R"({"evt":"31","AG":50000})");
        EXPECT_EQ(shown(client, 3), 1U);
        // Once the claim is answered, or after 12 seconds without an answer, a newly requested
        // list is believed again.
        client.stage.run(isAnswered ? 0.1 : 12);
        Mail::askFor(Mail::List::Gold);
        EXPECT_EQ(shown(client, 3), 3U) << "the server still holds them";
    }
}

TEST(Safe, AsksForNothingWhenNothingIsMeant) {
    MailClient client({.vip = 1});
    openSafe(client, ownNotes(2));
    // Three ways to end up with nothing to claim: no note chosen, the popup left with the back
    // button, and the notes gone from the list while the popup is open.
    choose(client, 0);
    client.tap(CFS("ok"));
    choose(client, 1);
    client.stage.back();
    EXPECT_TRUE(client.all<BankViewPopup>().empty());
    choose(client, 2);
    client.receiveGold({});
    client.tap(CFS("ok"));
    EXPECT_EQ(client.sent(), Texts{});
    EXPECT_FALSE(ProgressUtil::isShown());
    EXPECT_TRUE(client.shows(total("0")));
    client.stage.touch(stored50K);
    EXPECT_EQ(client.dialog(), CFS("bank_not_have_gold_type"));
}

}  // namespace
