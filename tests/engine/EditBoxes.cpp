#include <gtest/gtest.h>

#include "engine/widgets/Button.h"
#include "engine/widgets/EditBox.h"
#include "support/TestStage.h"

namespace {

struct EditBoxesTest : testing::Test {
    TestStage stage;
    std::shared_ptr<EditBox> box = put({600, 500});
    std::string log;

    std::shared_ptr<EditBox> put(Vec2 position, Size size = {400, 60}) {
        auto box = EditBox::create(size, "img/edit_box.png");
        box->setPosition(position);
        stage.scene()->add(box);
        return box;
    }
    void key(Key key) {
        stage.input().keyPressed(key);
        stage.input().keyReleased(key);
    }
};

TEST_F(EditBoxesTest, ItTellsWhatThePlayerDoesAndNothingElse) {
    box->onBegin([this] { log += "begin "; });
    box->onChange([this] { log += box->text() + " "; });
    box->onReturn([this] { log += "return "; });
    box->onEnd([this] { log += "end "; });
    stage.scene()->onBack({.released = [this] { log += "left "; }});

    box->setText("Lan");
    stage.type("nobody listens");
    EXPECT_EQ(log, "");
    stage.touch(box);
    box->setText("");
    stage.type("a");
    stage.type("b");
    key(Key::Return);
    EXPECT_EQ(log, "begin a ab return end ");
    EXPECT_FALSE(box->editing());

    log.clear();
    stage.touch(box);
    stage.back();  // puts the keyboard away, not the screen
    EXPECT_EQ(log, "begin end ");
    stage.back();
    EXPECT_EQ(log, "begin end left ");
}

TEST_F(EditBoxesTest, TabGoesRoundTheBoxesThatCanBeWrittenIn) {
    put({600, 400})->setVisible(false);
    put({600, 300})->setEnabled(false);
    const auto last = put({600, 200});
    stage.touch(box);
    for (const char* typed : {"a", "b", "c"}) {
        stage.type(typed);
        stage.input().keyPressed(Key::Tab);
    }
    EXPECT_EQ(box->text(), "ac");
    EXPECT_EQ(last->text(), "b");
}

TEST_F(EditBoxesTest, TouchingElsewhereOrHidingItEndsIt) {
    std::vector<bool> keyboard;
    stage.input().onFocus([&](const TextTarget* target) { keyboard.push_back(target != nullptr); });
    const auto other = put({600, 300});
    stage.touch(box);
    stage.touch(other);
    EXPECT_FALSE(box->editing());
    EXPECT_TRUE(other->editing());
    stage.touch({10, 10});
    EXPECT_FALSE(other->editing());
    EXPECT_EQ(keyboard, (std::vector<bool>{true, false, true, false}));

    const std::function<void()> ways[] = {[&] { box->setVisible(false); }, [&] { box->setEnabled(false); },
                                          [&] { box->remove(); }};
    for (const auto& way : ways) {
        box->setVisible(true);
        stage.touch(box);
        ASSERT_TRUE(box->editing());
        way();
        stage.type("x");
        EXPECT_FALSE(box->editing());
        EXPECT_EQ(box->text(), "");
        box->setEnabled(true);
    }
}

TEST_F(EditBoxesTest, WhatFitsIsTaken) {
    const struct {
        EditBox::Kind kind;
        int longest;
        std::string typed, text, shown;
    } cases[] = {
        {EditBox::Kind::Text, 5, "Nguyễn\n", "Nguyễ", "Nguyễ"},  // letters, not bytes
        {EditBox::Kind::Text, 0, "hai\ndòng", "hai dòng", "hai dòng"},
        {EditBox::Kind::Number, 3, "-1.234,5đ", "123", "123"},
        {EditBox::Kind::Masked, 50, "mật", "mật", "•••"},
        {EditBox::Kind::Lines, 0, "hai\ndòng", "hai\ndòng", "hai\ndòng"},
    };
    for (const auto& [kind, longest, typed, text, shown] : cases) {
        box->setText("");
        box->setKind(kind);
        box->setLongest(longest);
        box->edit();
        stage.type(typed);
        EXPECT_EQ(box->text(), text);
        EXPECT_TRUE(stage.shown(shown)) << shown;
    }
    box->setKind(EditBox::Kind::Masked);
    box->setText("ab");
    stage.input().composing("mâ");  // nobody reads over a shoulder what an input method still holds
    EXPECT_TRUE(stage.shown("••••"));

    box->setLongest(3);
    box->setText("a longer one from the server");
    EXPECT_EQ(box->text(), "a longer one from the server");
}

TEST_F(EditBoxesTest, KeysMoveAndEraseLettersWithTheirMarks) {
    box->setText("กี่ข");
    box->edit();
    key(Key::Left);
    key(Key::Erase);  // the tone alone
    EXPECT_EQ(box->text(), "กีข");
    key(Key::Left);
    key(Key::Delete);  // the letter with its vowel
    EXPECT_EQ(box->text(), "ข");
    key(Key::End);
    stage.input().composing("v");
    stage.input().composing("vi");
    EXPECT_TRUE(stage.shown("ขvi"));
    EXPECT_EQ(box->text(), "ข");
    stage.type("việ");
    EXPECT_EQ(box->text(), "ขviệ");
    key(Key::Home);
    stage.type("1");
    EXPECT_EQ(box->text(), "1ขviệ");
}

TEST_F(EditBoxesTest, TheCaretStaysInSight) {
    const auto lines = put({600, 200}, {300, 120});
    lines->setKind(EditBox::Kind::Lines);
    for (const auto& edited : {box, lines}) {
        edited->edit();
        for (int i = 0; i < 30; ++i) {
            stage.type(i % 5 ? "chữ " : "chữ\n");
            for (const Key move : {Key::Left, Key::Up, Key::Home, Key::End, Key::Down}) {
                const auto caret = edited->child("pane")->child("caret");
                const Rect at = caret->boundingBox();
                const Size pane = caret->parent()->size();
                EXPECT_TRUE(at.x >= 0 && at.right() <= pane.width) << at.x;
                EXPECT_TRUE(at.y > -0.01f && at.top() < pane.height + 0.01f) << at.y;
                key(move);
            }
            key(Key::End);
        }
    }
}

}  // namespace
