/*
 * Plays a user at the mailbox, the letter reader and the feedback form, and checks both what he
 * sees and what goes to the server. MailClient opens the screen, delivers lists of Post and finds
 * buttons and fields by their text or picture. A Post without settings is an unread letter from
 * bob that says "hello" and is not official, which many tests rely on. In the form, field 0 is the
 * receiver and field 1 the text, while separate feedback has the text alone. Reading sent()
 * empties it, so its place among the steps matters.
 */
#include <gtest/gtest.h>

#include "engine/widgets/WebView.h"
#include "gui/TabRow.h"
#include "gui/mail/HopThuView.h"
#include "gui/mail/ThuPopup.h"
#include "support/MailClient.h"

namespace {

const std::string listRequest = R"({"evt":"15","T":11,"P":0})";

int chosenTab(MailClient& client) {
    return client.all<TabRow>().at(0)->chosen();
}
// The reader counts as open as long as a ThuPopup is on the stage.
bool isReading(MailClient& client) {
    return !client.all<ThuPopup>().empty();
}

TEST(Mailbox, AsksForTheLettersAndShowsTheFirstOnTop) {
    MailClient client;
    client.touch("img/button/homthu.png");
    EXPECT_EQ(client.sent(), Texts{listRequest});
    // While the list is awaited the back key must not close the mailbox; the checks that follow
    // still find its tabs.
    client.stage.back();
    ASSERT_TRUE(ProgressUtil::isShown()) << "the back key waits with him";
    EXPECT_TRUE(isAt(client.placeOfButton(CFS("soan_thu")), {407, 550}));
    EXPECT_TRUE(isAt(client.placeOfButton(CFS("system")), {640, 550}));
    EXPECT_TRUE(isAt(client.placeOfButton(CFS("player")), {873, 550}));
    EXPECT_TRUE(client.shows(CFS("k_co_thu")));

    // Rows lie 190 apart, at 405 and 215. The line break in "B\nb" becomes a space in the row, and
    // only the first letter has a time, so the others must not show the first day of 1970.
    client.receiveLetters({{.id = 1, .text = "A", .official = true, .time = 1'436'011'200'000},
                           {.id = 2, .text = "B\nb", .official = true},
                           {.id = 3, .text = "C", .official = true}});
    EXPECT_TRUE(isAt(client.placeOfButton("A"), {630, 405}));
    EXPECT_TRUE(isAt(client.placeOfButton("B b"), {630, 215}));
    EXPECT_TRUE(client.shows("4/7/2015"));
    EXPECT_FALSE(client.shows("1/1/1970"));
    EXPECT_FALSE(client.shows(CFS("k_co_thu")));
}

TEST(Mailbox, ANewListKeepsThePlaceAndAnotherTabBeginsAtItsTop) {
    std::vector<Post> letters;
    // Ids 0 to 9 go to the system tab and 10 to 19 to the players. All are read, because an unread
    // one would switch tabs by itself.
    for (int id = 0; id < 20; ++id)
        letters.push_back({.id = id, .text = "no " + std::to_string(id), .read = true, .official = id < 10});
    MailClient client;
    client.openMailbox(letters);
    client.all<TableView>().back()->scrollToEnd(0.1);
    client.stage.run(0.2);
    // The same list arrives again while the view is at its end; "no 9", the last system letter,
    // would be out of sight if the view jumped to the top.
    client.receiveLetters(letters);
    EXPECT_TRUE(client.shows("no 9"));
    client.tap(CFS("player"));
    EXPECT_TRUE(isAt(client.placeOfButton("no 10"), {630, 405}));
}

TEST(Mailbox, AnUnreadLetterPullsToItsTabUnlessHeIsWriting) {
    MailClient client;
    client.openMailbox({{.read = true}});
    EXPECT_EQ(chosenTab(client), HopThuView::System);
    client.tap(CFS("soan_thu"));
    // One Post with its defaults, so an unread player letter. An empty form does not hold the user
    // back, but a form with "Dear" in it does, and that text also outlives a change of tabs.
    client.receiveLetters({{}});
    EXPECT_EQ(chosenTab(client), HopThuView::Players);

    client.tap(CFS("soan_thu"));
    client.write(1, "Dear");
    client.receiveLetters({{}});
    EXPECT_EQ(chosenTab(client), HopThuView::Compose);
    client.tap(CFS("system"));
    client.tap(CFS("soan_thu"));
    EXPECT_EQ(client.written(1), "Dear");
}

TEST(Mailbox, ReadingANewLetterTellsTheServerAndTheBadge) {
    MailClient client({.letters = 9});
    client.openMailbox({{.id = 7, .text = "new"}, {.id = 8, .text = "old", .read = true}});
    client.tap("old");
    EXPECT_TRUE(isReading(client));
    // A letter that was already read is opened without a word to the server.
    EXPECT_EQ(client.sent(), Texts{});
    client.touch("img/button/setting_03.png");
    client.tap("new");
    // Reading tells the server the id first and then asks for the list again.
    EXPECT_EQ(client.sent(), (Texts{R"({"evt":"15","T":1,"ID":7})", listRequest}));
    client.touch("img/button/setting_03.png");
    client.tap("new");  // the list has not come yet
    // The client has marked the letter itself, so a second reading before the new list arrives is
    // not reported twice.
    EXPECT_EQ(client.sent(), Texts{});

    client.stage.back();
    EXPECT_FALSE(isReading(client));
    EXPECT_EQ(client.game.screenState, GameManager::Mailbox);
    client.stage.back();
    EXPECT_EQ(client.game.screenState, GameManager::Hall);
    // Gives the hall a frame without letting time pass, before the badge is read: 9 less the one
    // new letter is 8.
    client.stage.step(0);
    EXPECT_TRUE(client.shows("8"));
    EXPECT_TRUE(client.mail.playerMails.empty());

    // The count already stands at 0, and reading another unread letter must not take it to -1.
    client.game.user.unreadMails = 0;
    client.openMailbox({{}});
    client.tap("hello");
    EXPECT_EQ(client.game.user.unreadMails, 0);
}

TEST(Mailbox, DeletesTheLetterThatItAskedAbout) {
    const Post other{.id = 8, .text = "other"};
    // The list changes while the question is open. In the first two cases another letter has taken
    // the first row, so the deletion has to go by id 7 and not by place. A letter that meanwhile
    // carries gold goes out with T 2 instead of T 3, and for one that has vanished nothing is
    // sent.
    const struct {
        std::vector<Post> meanwhile;
        Texts sent;
    } cases[] = {{{other, {.id = 7}}, {R"({"evt":"15","T":3,"Arr":[7]})"}},
                 {{other, {.id = 7, .gold = 5000}}, {R"({"evt":"15","T":2,"Arr":[7]})"}},
                 {{other}, {}}};
    for (const auto& [meanwhile, sent] : cases) {
        MailClient client;
        client.openMailbox({{.id = 7}});
        client.tap(CFS("xoa"));
        EXPECT_EQ(client.dialog(), CFS("do_u_want_delete"));
        // The delete button lies on the row, and its touch must not open the letter as well.
        EXPECT_FALSE(isReading(client));
        client.receiveLetters(meanwhile);
        client.press(0);
        EXPECT_EQ(client.sent(), sent);
        // The row disappears at once, without waiting for a new list.
        EXPECT_FALSE(client.shows("hello"));
        EXPECT_TRUE(client.shows("other"));
    }
}

TEST(Mailbox, SaysSoWhenTheLastLetterIsGone) {
    MailClient client;
    client.openMailbox({{}});
    client.tap(CFS("xoa"));
    // The letter is taken out locally, so the notice for an empty list appears with no answer from
    // the server.
    client.press(0);
    EXPECT_TRUE(client.shows(CFS("k_co_thu")));
}

TEST(Reader, LongerLettersGetSmallerAndCanBeReadToTheirEnd) {
    MailClient client;
    const auto open = [&](const Post& letter) {
        // Removes the mailbox of the previous round, so that the touch and the search below meet
        // only the new one.
        client.stage.scene()->removeTagged(tags::mailbox);
        client.openMailbox({letter});
        client.stage.touch({630, 405});
        return client.all<ScrollView>().back();
    };
    // Both sides of each border: up to 300 the size is 35, up to 340 it is 32, up to 400 it is 29,
    // and from 401 on it is 26.
    for (const auto& [bytes, size] :
         {std::pair{300, 35}, {301, 32}, {340, 32}, {341, 29}, {400, 29}, {401, 26}}) {
        const std::string text(bytes, 'a');
        open({.text = text});
        EXPECT_EQ(client.label(text)->lineHeight(), Label::create("", "fonts/arial.ttf", size)->lineHeight())
            << bytes;
    }

    const std::string text(3'000, 'm');
    const auto view = open({.text = text, .gold = 20'000});
    const auto label = client.label(StringUtil::fill(CFS("bank_transfer_gold"), {"20,000"}) + text);
    ASSERT_TRUE(label);
    // Label coordinates rise upwards, so height - 1 is the first line and 1 the last. At first
    // only the beginning is inside the view, and the wheel brings the end in.
    EXPECT_TRUE(view->contains(label->toScene({1, label->size().height - 1})));
    EXPECT_FALSE(view->contains(label->toScene({1, 1})));
    client.stage.input().wheel({640, 200}, {0, -100});
    EXPECT_TRUE(view->contains(label->toScene({1, 1})));
}

TEST(Mailbox, AnAnswerGoesToTheSender) {
    MailClient client;
    client.openMailbox({{.read = true}});
    client.tap(CFS("soan_thu"));
    // A draft for somebody else must not slip into the answer: reply puts bob into the receiver
    // and empties the text.
    client.write(1, "to somebody else");
    client.tap(CFS("player"));
    client.tap("hello");
    client.tap(CFS("reply"));
    EXPECT_FALSE(isReading(client));
    EXPECT_EQ(client.written(0) + '|' + client.written(1), "bob|");

    client.stage.run(0.4);  // it stands where the other one stood
    client.tap(CFS("send"));
    EXPECT_EQ(client.dialog(), CFS("transfer_gold_note"));
    client.closeDialog();
    client.write(1, "hi");
    client.tap(CFS("send"));
    // Both fields are cleared after sending, which is why the next text has no receiver and is
    // refused.
    EXPECT_EQ(client.written(0) + client.written(1), "");
    client.write(1, "to nobody");
    client.tap(CFS("send"));
    EXPECT_EQ(client.dialog(), CFS("transfer_gold_note"));
    // One request for three presses of send: neither the empty text nor the missing receiver
    // reached the server.
    EXPECT_EQ(client.sent(), Texts{R"({"evt":"15","T":7,"NN":"bob","D":"hi"})"});
}

TEST(Feedback, AlwaysGoesToTheOperator) {
    MailClient client;
    openFeature(Feature::Feedback);
    EXPECT_TRUE(isAt(client.middleOf(*client.all<EditBox>().at(0)), {640, 302.4f}));
    EXPECT_TRUE(isAt(client.placeOfButton(CFS("send")), {640, 52.4f}));
    // Two rounds show that the form is still usable after the first sending and keeps its fixed
    // receiver.
    for (const std::string text : {"good", "better"}) {
        client.write(0, text);
        client.tap(CFS("send"));
        EXPECT_EQ(client.sent(), Texts{R"({"evt":"15","T":7,"NN":"AdminFendrix","D":")" + text + "\"}"});
    }
}

TEST(Mailbox, ItsHiddenTabsWork) {
    MailClient client;
    client.config.url_news = "http://portal/news";
    client.openMailbox();
    const auto tabs = client.all<TabRow>().at(0);
    // These tabs cannot be tapped, so the test presses them on the row itself.
    tabs->press(HopThuView::News);
    client.stage.answer("/news", R"([{"time":"2016-05-20 10:11:12","link":"portal/1/","title":")" +
                                     std::string(70, 'x') + R"("},{"title":"Odd","time":"today"}])");
    client.stage.step(0);
    EXPECT_TRUE(client.shows("20/05/2016") && client.shows("today//"));
    client.tap(std::string(62, 'x') + "...");
    EXPECT_EQ(client.all<WebView>().at(0)->address(), "http://portal/1");

    tabs->press(HopThuView::Feedback);
    EXPECT_EQ(client.written(0), "AdminFendrix");
    EXPECT_TRUE(client.shows(CFS("text_gopy")));
    client.write(1, "well");
    // The hint gives way as soon as there is text in the field.
    EXPECT_FALSE(client.shows(CFS("text_gopy")));
    client.tap(CFS("soan_thu"));
    client.write(0, "bob");
    // The receiver filled in for feedback does not stick: back in the ordinary form it can be
    // written over.
    EXPECT_EQ(client.written(0), "bob");
}

}  // namespace
