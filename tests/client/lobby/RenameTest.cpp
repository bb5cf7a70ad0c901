/*
 * Plays the dialog in which a player chooses a name, from the request to the server's answer.
 * ask() brings a client to the open dialog, and field() finds its edit box, which also tells
 * whether the dialog is still there. The typed name goes out as a RUF message, and the server's
 * own RUF message then brings the name that is shown.
 */
#include <gtest/gtest.h>

#include "engine/widgets/EditBox.h"
#include "support/LobbyClient.h"

namespace {

const std::string pencil = "img/rename.png", confirm = "img/button/btn1.png";

struct Renaming : testing::Test {
    LobbyClient client;

    std::shared_ptr<EditBox> field() {
        // Null when no edit box is on the stage, since casting a null pointer gives null again.
        return std::dynamic_pointer_cast<EditBox>(
            client.stage.find([](const Node& node) { return dynamic_cast<const EditBox*>(&node); }));
    }
    // Needs a name, and is asked for one.
    void ask() {
        client.config.bonus_gold_change_name = 5000;
        client.session.account.social = true;
        client.enterHall({.name = "fb.77"});
        client.session.needsName = true;
        client.stage.step(0);
        client.touch(pencil);
    }
};

TEST_F(Renaming, SendsWhatThePlayerTypesUntilTheServerTakesIt) {
    ask();
    EXPECT_TRUE(client.shows(StringUtil::fill(CFS("notice_face_name"), {5000})));
    client.touch("img/button/2_1_03.png");  // nothing else can be touched
    EXPECT_EQ(client.game.screenState, GameManager::Hall);

    // An empty field brings the note and sends nothing, while two spaces count as input and go out
    // untrimmed.
    client.touch(confirm);
    EXPECT_EQ(client.dialog(), CFS("transfer_gold_note"));
    client.closeDialog();
    EXPECT_EQ(client.sent(), Texts{});
    client.stage.touch(field());
    client.stage.type("  ");
    client.touch(confirm);
    EXPECT_EQ(client.sent(), Texts{R"({"evt":"RUF","U":"  "})"});
    EXPECT_TRUE(field());

    // The dialog has stayed open until this answer, and the name shown is the one the server
    // gives, not the one typed.
    client.receive(R"({"evt":"RUF","U":"Ann"})");
    EXPECT_EQ(client.popup(), CFS("change_name_success"));
    EXPECT_FALSE(field());
    EXPECT_TRUE(client.shows("Ann"));
}

TEST_F(Renaming, CanBePutOff) {
    ask();
    client.stage.back();
    EXPECT_FALSE(field());
    EXPECT_EQ(client.sent(), Texts{});
    // The answer still changes the name, but with the dialog gone no success is announced.
    client.receive(R"({"evt":"RUF","U":"Ann"})");
    EXPECT_EQ(client.popup(), "");
    EXPECT_TRUE(client.shows("Ann"));
}

TEST_F(Renaming, IsOnlyForNamesThatNobodyChose) {
    // A social account is asked when its name looks like fb.77, and plain fb is not enough. In the
    // last row the needed flag suffices for a chosen name without a social account.
    struct {
        std::string name;
        bool facebook, needed, asked;
    } const cases[] = {{"fb.77", false, false, false},
                       {"fb", true, false, false},
                       {"fb.77", true, false, true},
                       {"ann", false, true, true}};
    client.enterHall();
    const auto hall = std::static_pointer_cast<GameListView>(client.screens.hallView);
    for (const auto& [name, facebook, needed, asked] : cases) {
        client.game.user.name = name;
        client.session.account.social = facebook;
        client.session.needsName = needed;
        hall->checkNameFacebook();
        EXPECT_EQ(field() != nullptr, asked) << name;
        // Closes the dialog so that the next row starts without a field.
        if (field()) client.stage.back();
    }
}

TEST_F(Renaming, InTheLobbyHoldsInvitationsBack) {
    client.enterLobby();
    std::static_pointer_cast<LobbyView>(client.screens.lobbyView)->renameUser();
    // In the lobby this message would otherwise open a dialog of its own over the one for the
    // name.
    client.receive(R"({"evt":"ivp","N":"bob","AG":5000,"TID":7})");
    EXPECT_EQ(client.dialog(), "");
    client.receive(R"({"evt":"RUF","U":"Ann"})");
    EXPECT_EQ(client.popup(), CFS("change_name_success"));
    EXPECT_FALSE(field());
    EXPECT_TRUE(client.screens.lobbyView);
}

}  // namespace
