#pragma once

#include <memory>
#include <string>
#include <vector>

#include "util/Json.h"
#include "util/Screens.h"

// What was asked of any screen, in order: "hall.resetTopPanel".
struct Calls {
    std::vector<std::string> lines;

    // The fold appends from left to right, with a space before each argument:
    // add("table.showAction", from, to, action) with "A", "B" and "kick" gives "table.showAction A
    // B kick". Without arguments the line is the bare name.
    template <class... Arguments>
    void add(std::string call, const Arguments&... arguments) {
        (call.append(" ").append(written(arguments)), ...);
        lines.push_back(std::move(call));
    }
    // And forgets them.
    std::vector<std::string> take() { return std::exchange(lines, {}); }

private:
    // A std::string comes here because a plain function beats a template on an equal match. A
    // string literal would pick the template below and not compile, so wrap it in a std::string
    // first.
    static std::string written(const std::string& text) { return text; }
    template <class Number>
    static std::string written(Number number) {
        // A bool becomes 1 or 0: hideAvatar(true) is written as "bar.hideAvatar 1".
        return std::to_string(number);
    }
};

// Stand-ins for the screens: they show nothing and write down what is asked of them.

struct TestSeat : SeatWidget {
    Calls& calls;
    explicit TestSeat(Calls& calls) : calls(calls) {}
    void setMoney(std::int64_t amount) override { calls.add("seat.setMoney", amount); }
    void setStar(int vipLevel) override { calls.add("seat.setStar", vipLevel); }
    void showChat(const std::string& text) override { calls.add("seat.showChat", text); }
};

// For tables that keep no list of their seats.
template <class Seat>
Seat* seatNamed(const Node& table, const std::string& name) {
    // Looks at direct children only, and the first of that name wins. Children of other kinds fail
    // the cast and are passed over; null means that nobody of that name sits here.
    for (const auto& child : table.children())
        if (auto* seat = dynamic_cast<Seat*>(child.get()); seat && seat->name() == name) return seat;
    return nullptr;
}

struct TestTable : TableScreen {
    Calls& calls;
    explicit TestTable(Calls& calls) : calls(calls) {}
    // Finds the seats that TestClient::seat() adds straight to the current view. A fresh table has
    // none, so the answer is null until a test adds one.
    SeatWidget* seatView(const std::string& name) const override { return seatNamed<TestSeat>(*this, name); }
    void receive(const rapidjson::Value& message) override {
        // Keeps the event's name alone; a test that cares about the other members can't see them
        // here.
        calls.add("table.receive", json::text(message, "evt"));
    }
    void leave() override { calls.add("table.leave"); }
    void updateReadyStatus() override { calls.add("table.updateReadyStatus"); }
    void updateButtonAfterChangeBet() override { calls.add("table.updateButtonAfterChangeBet"); }
    // The stake isn't an argument but the table's own member, read at the moment of the call. The
    // line thus shows whether it was set before the label was asked to change.
    void changeBetLabel() override { calls.add("table.changeBetLabel", stake); }
    void updateMoneyBtn() override { calls.add("table.updateMoneyBtn"); }
    void showInviteBox(const rapidjson::Value&) override { calls.add("table.showInviteBox"); }
    void showAction(const std::string& from, const std::string& to, const std::string& action) override {
        calls.add("table.showAction", from, to, action);
    }
};

struct TestTableChat : TableChat {
    Calls& calls;
    explicit TestTableChat(Calls& calls) : calls(calls) {}
    void addChat(const std::string& name, const std::string& text) override {
        calls.add("chat.addChat", name, text);
    }
    void addItemIcon(const std::string& name, const std::string& target, const std::string& icon) override {
        calls.add("chat.addItemIcon", name, target, icon);
    }
    void show() override { calls.add("chat.show"); }
    void onReset() override { calls.add("chat.onReset"); }
};

struct TestTopBar : TopBar {
    Calls& calls;
    explicit TestTopBar(Calls& calls) : calls(calls) {}
    void hideAvatar(bool hidden) override { calls.add("bar.hideAvatar", hidden); }
    void refreshView() override { calls.add("bar.refreshView"); }
    void refreshData() override { calls.add("bar.refreshData"); }
    void refreshNotify() override { calls.add("bar.refreshNotify"); }
    void refreshDialog() override { calls.add("bar.refreshDialog"); }
    void refreshSale() override { calls.add("bar.refreshSale"); }
    void checkBtnHide() override { calls.add("bar.checkBtnHide"); }
    void showName(const std::string& name) override { calls.add("bar.showName", name); }
    void onNapGoldClick() override { calls.add("bar.onNapGoldClick"); }
};

// Lends its bar to the lobby, as the real one does.
struct TestHall : HallScreen {
    Calls& calls;
    // Built from `calls`, so it must be declared after it: members are initialised in the order of
    // their declaration.
    std::shared_ptr<TopBar> bar = std::make_shared<TestTopBar>(calls);
    explicit TestHall(Calls& calls) : calls(calls) {}
    std::shared_ptr<TopBar> topBar() override { return bar; }
    // Gives the bar away and leaves null, which topBar() then returns until resetTopPanel() makes
    // a new one. No line is written.
    std::shared_ptr<TopBar> removeTopPanel() override { return std::exchange(bar, nullptr); }
    void resetTopPanel() override {
        calls.add("hall.resetTopPanel");
        // A new object, not the one given away: whoever still holds the old bar no longer holds
        // the hall's.
        bar = std::make_shared<TestTopBar>(calls);
    }
    void setTouchEnable(bool enabled) override { calls.add("hall.setTouchEnable", enabled); }
    void reloadView() override { calls.add("hall.reloadView"); }
    void initListGame() override { calls.add("hall.initListGame"); }
    void connectAfterLogout() override { calls.add("hall.connectAfterLogout"); }
    void closePopChangeName() override { calls.add("hall.closePopChangeName"); }
    void refreshNotify() override { calls.add("hall.refreshNotify"); }
    void checkVisible() override { calls.add("hall.checkVisible"); }
    void onFreeGold() override { calls.add("hall.onFreeGold"); }
};

struct TestLobby : LobbyScreen {
    Calls& calls;
    // The lobby starts with a bar of its own. Its lines begin with "bar." like those of the hall's
    // bar, so the log doesn't tell which of the two was asked.
    std::shared_ptr<TopBar> bar = std::make_shared<TestTopBar>(calls);
    // For a test to set; it is the answer of isChangingName().
    bool changingName = false;
    explicit TestLobby(Calls& calls) : calls(calls) {}
    std::shared_ptr<TopBar> topBar() override { return bar; }
    void reloadView() override { calls.add("lobby.reloadView"); }
    void reloadTables() override { calls.add("lobby.reloadTables"); }
    void updateUserTopPanel() override { calls.add("lobby.updateUserTopPanel"); }
    // Written as sender, stake and table: an invitation from "A" at 100 to table 7 gives
    // "lobby.showInvite A 100 7".
    void showInvite(const Invitation& invitation) override {
        calls.add("lobby.showInvite", invitation.from, invitation.stake, invitation.tableId);
    }
    bool isChangingName() const override { return changingName; }
    void closePopChangeName() override { calls.add("lobby.closePopChangeName"); }
    void onRoom(int number) override { calls.add("lobby.onRoom", number); }
    void onPlayNow() override { calls.add("lobby.onPlayNow"); }
    void onFreeGold() override { calls.add("lobby.onFreeGold"); }
};

// A Node as well as a mailbox, to be put above the other screens with TestClient::open(), which
// passes `calls` alone to the constructor.
struct TestMailbox : Node, MailboxScreen {
    Calls& calls;
    explicit TestMailbox(Calls& calls) : calls(calls) {}
    void refreshMail() override { calls.add("mailbox.refreshMail"); }
};

struct TestBank : Node, BankScreen {
    Calls& calls;
    explicit TestBank(Calls& calls) : calls(calls) {}
    void refreshBank() override { calls.add("bank.refreshBank"); }
    void refreshAgBank() override { calls.add("bank.refreshAgBank"); }
};

struct TestLobbyChat : Node, LobbyChatScreen {
    Calls& calls;
    explicit TestLobbyChat(Calls& calls) : calls(calls) {}
    void refreshChat(int type) override { calls.add("lobbyChat.refreshChat", type); }
};

struct TestLogin : LoginScreen {
    Calls& calls;
    explicit TestLogin(Calls& calls) : calls(calls) {}
    void checkAutoConnect() override { calls.add("login.checkAutoConnect"); }
    void reConnect() override { calls.add("login.reConnect"); }
    void reLogin() override { calls.add("login.reLogin"); }
    void loginWithToken(const std::string& token) override { calls.add("login.loginWithToken", token); }
    void loginRefused() override { calls.add("login.loginRefused"); }
    void stop() override { calls.add("login.stop"); }
    // Fixed, so the client under test never finds a registration under way.
    bool isRegistering() const override { return false; }
};

struct TestLoading : LoadingScreen {
    Calls& calls;
    explicit TestLoading(Calls& calls) : calls(calls) {}
    void onReopen() override { calls.add("loading.onReopen"); }
};

struct TestWheel : DailyWheel {
    Calls& calls;
    const DailyBonusInfo bonus;
    // `calls` comes first because TestParts::maker() puts it before whatever the maker is given.
    // The bonus is kept unchanged for a test to look at.
    TestWheel(Calls& calls, DailyBonusInfo bonus) : calls(calls), bonus(std::move(bonus)) {}
    // Of the result only the gold is written: 500 gives "wheel.showResult 500".
    void showResult(const Result& result) override { calls.add("wheel.showResult", result.gold); }
};
