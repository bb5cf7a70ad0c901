/*
 * Plays the server's side of letters, gifts of gold and chat, and lets a test find and use what is
 * on the screen by its text or its position. The receive methods feed in messages, while those
 * that open a screen or sit down also settle, so that a test sees only what it causes afterwards.
 * Reading and touching rest on all, which gathers the visible nodes of one type afresh at each
 * call, so nothing found goes stale between steps.
 */
#pragma once

#include "engine/widgets/EditBox.h"
#include "gui/Features.h"
#include "gui/chat/ChatNormalView.h"
#include "gui/table/GeneralHandler.h"
#include "support/LobbyClient.h"

// A letter as the server lists it.
struct Post {
    int id = 1;
    std::string from = "bob";
    std::string text = "hello";
    std::int64_t gold = 0;
    bool read = false;
    bool official = false;
    std::int64_t time = 0;
};

// Ann, of rank 3, in the hall: she may use all of the bank, and her tables have the real chat.
//     MailClient client;
//     client.openMailbox({{.id = 7, .text = "hi"}});
//     client.tap("hi");
class MailClient : public LobbyClient {
public:
    explicit MailClient(const Profile& profile = {.vip = 3}, Size window = {1280, 720})
        : LobbyClient(window, [](ScreenMakers& makers) { makers.tableChat = ChatNormalView::create; }) {
        // These are set before enterHall, so the hall opens with them in force. A profile passed
        // without a vip has rank 2, not 3, which still meets both minimums.
        config.ingametransfer = true;
        config.bank.vipmin = config.bank.vipminsafe = 1;
        enterHall(profile);
    }

    // Event "20" carries the letters of the mailbox and "22" those of the bank. The list travels
    // as text within the message, with T as 1 for an official letter and 2 for another.
    static std::string list(const char* event, const std::vector<Post>& letters) {
        std::vector<json::Object> data;
        for (const Post& letter : letters)
            data.push_back({{"Id", letter.id},
                            {"T", letter.official ? 1 : 2},
                            {"From", letter.from},
                            {"AG", letter.gold},
                            {"Msg", letter.text},
                            {"Time", letter.time},
                            {"S", letter.read}});
        return json::Object{{"evt", event}, {"data", json::Object::Part(data).text()}}.text();
    }
    void receiveLetters(const std::vector<Post>& letters) { receive(list("20", letters)); }
    void receiveGold(const std::vector<Post>& letters) { receive(list("22", letters)); }
    void receiveLine(const std::string& sender, int channel, const std::string& text) {
        receive(json::Object{{"evt", "16"}, {"T", channel}, {"N", sender}, {"D", text}}.text());
    }
    // Goes straight to the handler instead of through receive, so a view must be current already,
    // as after sitDown.
    void receiveAtSeat(const std::string& name, const std::string& text, const std::string& icon = "") {
        GeneralHandler::chattable(
            *screens.currentView,
            json::parse(
                json::Object{{"evt", "chattable"}, {"Name", name}, {"NName", ""}, {"Data", text}, {"T", icon}}
                    .text()));
    }

    // The screen is opened first and the letters arrive after it, like an answer; without any, an
    // empty list is still received.
    void openMailbox(const std::vector<Post>& letters = {}) {
        openFeature(Feature::Mailbox);
        receiveLetters(letters);
        settle();
    }
    void openBank(const std::vector<Post>& letters = {}) {
        openFeature(Feature::Bank);
        receiveGold(letters);
        settle();
    }
    // The game id must be in place before the game is shown, and the two players join once it is.
    void sitDown(int gameId = 8005) {
        game.currentGameId = gameId;
        screens.showGame();
        for (const char* name : {"ann", "bob"}) game.addPlayer({.name = name});
        settle();
    }
    // Gives the view time to come in. Unlike the others it doesn't settle, so what opening the
    // chat sent can still be checked.
    void openTableChat() {
        screens.showChatView();
        stage.run(0.6);
    }

    // The front one of the shown labels with that text.
    std::shared_ptr<Label> label(const std::string& text) {
        // The search runs from back to front, so the last match wins; null when there is none.
        std::shared_ptr<Label> front;
        for (const auto& label : all<Label>())
            if (label->text() == text) front = label;
        return front;
    }
    void tap(const std::string& text) {
        // A failed assertion leaves only this method, and the test itself goes on.
        ASSERT_TRUE(label(text)) << text;
        stage.touch(label(text));
        stage.step(0);
    }
    void tapStoredNote() {  // of 50,000; the popup has opened then
        // The same picture may be on other buttons; the turned one is the stored note. The list
        // shares ownership, so its buttons outlive changes that a touch makes to the tree.
        for (const auto& button : all<Button>())
            if (button->picture() == "img/bank/50k_btn.png" && button->rotation() != 0) stage.touch(button);
        stage.run(0.3);
    }
    // Fields count from 0 in the order of all, and a number too high throws. The touch comes first
    // to choose the field that the typing goes to.
    void write(std::size_t field, const std::string& text) {
        stage.touch(all<EditBox>().at(field));
        stage.type(text);
    }
    std::string written(std::size_t field) { return all<EditBox>().at(field)->text(); }
    void pressReturn() { stage.input().keyPressed(Key::Return); }

    // What is shown of a kind, from back to front.
    template <class Kind>
    std::vector<std::shared_ptr<Kind>> all() {
        std::vector<std::shared_ptr<Kind>> found;
        gather(stage.scene(), found);
        return found;
    }
    static Vec2 middleOf(const Node& node) { return node.toScene(node.size().middle()); }
    // The caption must be shown, since its parent is taken without a check.
    Vec2 placeOfButton(const std::string& caption) { return middleOf(*label(caption)->parent()); }

private:
    template <class Kind>
    static void gather(const std::shared_ptr<Node>& node, std::vector<std::shared_ptr<Kind>>& found) {
        // An invisible node hides everything below it, so its children are not searched.
        if (!node->visible()) return;
        if (const auto one = std::dynamic_pointer_cast<Kind>(node)) found.push_back(one);
        for (const auto& child : node->children()) gather(child, found);
    }
};

// Allows for rounding: 0.003 off in x and 0.004 in y is a distance of 0.005 and passes.
inline testing::AssertionResult isAt(Vec2 point, Vec2 expected) {
    if ((point - expected).length() < 0.01f) return testing::AssertionSuccess();
    return testing::AssertionFailure() << "it is at " << point.x << ", " << point.y;
}
