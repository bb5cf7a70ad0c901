/*
 * Takes pictures of the mailbox, the bank and the chats in awkward states and saves them as one
 * sheet per test, window width and language. Each test brings a screen into a state, calls
 * picture, goes on to the next state and ends with save. The automatic checks are that no text is
 * reported unreadable and that the sheet could be written; the look itself is left to a person.
 * Two widths and two languages give four runs of each test.
 */
#include <gtest/gtest.h>

#include "engine/base/Files.h"
#include "navigator/Preload.h"
#include "support/Gallery.h"
#include "support/MailClient.h"

namespace {

const std::string words = "Chào bạn, khi nào rảnh vào bàn chơi với mình nhé. ";
// Milliseconds since 1970, noon UTC on 4 July 2015, so that nearly every time zone shows the same
// day.
constexpr std::int64_t july = 1'436'011'200'000;

// Zero or a negative count gives an empty text, since the count is tested before it is lowered.
std::string repeated(int times) {
    std::string text;
    while (times-- > 0) text += words;
    return text;
}

// Mailbox, bank and chats as players see them: a sheet of each, for each window and language.
struct MailGallery : testing::TestWithParam<std::tuple<int, std::string>> {
    // GetParam can be used here because GoogleTest sets the parameter before it constructs the
    // fixture. Only the width varies; the height stays 720.
    MailClient client{{.gold = 12'345'678, .vip = 3}, {static_cast<float>(std::get<0>(GetParam())), 720}};
    Gallery sheet{2};

    MailGallery() {
        // English is read over the texts the client starts with, and Vietnamese keeps them. It
        // happens in the constructor, before a test body opens its first screen.
        if (std::get<1>(GetParam()) == "en") client.texts.read(Files::read("en/config/texts.json").value());
    }
    void picture() {
        client.stage.run(0.6);
        // EXPECT and not ASSERT, so a picture with unreadable text still gets onto the sheet,
        // where it can be looked at.
        EXPECT_EQ(unreadable(client.stage), "");
        sheet.add(client.stage.picture(0.75f));
    }
    void save(const std::string& name) {
        // Width and language go into the name, as in mailbox-1280-vi.png; otherwise the four runs
        // would overwrite each other's sheet.
        const auto [width, language] = GetParam();
        EXPECT_TRUE(sheet.savePng(name + '-' + std::to_string(width) + '-' + language + ".png"));
    }
};

TEST_P(MailGallery, Letters) {
    client.openMailbox();
    picture();
    // Three extremes: an ordinary read letter, a very long one with gold, and a sender of 50
    // letters without a space.
    client.receiveLetters({{.from = "AdminFendrix", .text = words, .read = true, .time = july},
                           {.text = repeated(40), .gold = 20'000, .time = july},
                           {.from = std::string(50, 'a'), .text = words, .read = true, .time = july}});
    picture();
    // One point serves both widths and both tabs. It has to stay inside the first row if the list
    // is laid out anew.
    const Vec2 firstRow{640, 400};
    client.stage.touch(firstRow);
    picture();
    client.stage.back();
    client.tap(CFS("system"));
    picture();
    client.stage.touch(firstRow);
    picture();
    client.tap(CFS("reply"));
    client.write(1, repeated(3));
    picture();
    client.touch("img/button/back_03.png");
    openFeature(Feature::Feedback);
    picture();
    save("mailbox");
}

TEST_P(MailGallery, Bank) {
    // One above the player's vip of 3, so the ket_bac tab is first seen by somebody below the
    // minimum.
    client.config.bank.vipminsafe = 4;
    client.openBank();
    client.tap(CFS("ket_bac"));
    picture();
    client.stage.back();
    std::vector<Post> letters{
        {.text = words, .gold = 5000, .read = true, .time = july},
        {.from = "somebody_with_a_long_name", .text = std::string(50, 'a'), .gold = 1, .time = july}};
    // Twelve letters of 50,000 and five of 500,000, enough to fill more than one kind of amount.
    for (int i = 0; i < 17; ++i) letters.push_back({.from = "ann", .gold = i < 12 ? 50'000 : 500'000});
    client.openBank(letters);
    picture();
    client.tap(CFS("send_gold"));
    client.write(0, "bob");
    client.touch("img/checkbox/check_box_normal.png");
    picture();
    client.tap(CFS("ket_bac"));
    picture();
    client.tapStoredNote();
    for (int i = 0; i < 3; ++i) client.touch("img/bank/popup/+_on_btn.png");
    picture();
    save("bank");
}

TEST_P(MailGallery, Chats) {
    preloadResources(*client.stage.scene());
    openFeature(Feature::LobbyChat);
    for (const char* sender : {"bob#05", "lan_anh#12", "ann#03"}) client.receiveLine(sender, 1, words);
    // A hundred wide letters without a space, which no line break between words can help.
    client.receiveLine("bob#05", 2, std::string(100, 'm'));
    picture();
    client.stage.back();

    client.sitDown();
    client.receiveAtSeat("bob", words);
    client.receiveAtSeat("ann", "Chào bob!");
    // No words here, only the code *e3, so the table chat also shows a line without text.
    client.receiveAtSeat("bob", "", "*e3");
    client.openTableChat();
    picture();
    client.touch("img/chat/bt_emo.png");
    picture();
    save("chat");
}

INSTANTIATE_TEST_SUITE_P(Windows, MailGallery,
                         testing::Combine(testing::Values(1280, 1600), testing::Values("vi", "en")),
                         [](const auto& info) {
                             // Gives names such as vi1280. GoogleTest allows just letters, digits
                             // and underscores here, so the dashes of the file names cannot be
                             // used.
                             return std::get<1>(info.param) + std::to_string(std::get<0>(info.param));
                         });

}  // namespace
