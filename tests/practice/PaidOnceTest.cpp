/*
 * Checks that gold moves once and the player is told of it, whatever happens to the answer on its
 * way. Each errand is combined with each kind of luck, which makes 35 tests. The courier in the
 * lobby delays, doubles or drops the first answer, or the connection breaks; live() meanwhile
 * plays a player who keeps asking until he has read something. At the end the portal's account,
 * the dialogs read and the client's own figure must agree.
 */
#include <gtest/gtest.h>

#include "gui/lottery/LotteryEntry.h"
#include "support/portal/PortalClient.h"

namespace {

// Something that moves gold, and the event that answers it.
struct Errand {
    const char* name;
    const char* answer;
    std::int64_t gold;  // what it does to the player's
    std::function<void(PortalClient&)> ask;
};
// Lets GoogleTest print the errand's name instead of its bytes.
void PrintTo(const Errand& errand, std::ostream* out) {
    *out << errand.name;
}

// A deposit is gold sent to oneself, so 50,000 leave the purse for a note, and taking a note
// brings them back. A purchase hands in the same receipt each time it is asked for, and still must
// be paid once.
const Errand errands[]{
    {"Transfer", "10", -100'000, [](PortalClient&) { Mail::sendGold("bob", 100'000); }},
    {"Deposit", "10", -50'000, [](PortalClient& client) { Mail::sendGold(client.name, 50'000); }},
    {"Note", "31", 50'000,
     [](PortalClient& client) {
         if (!client.mail.safe50K.empty()) client.mail.take({client.mail.safe50K.front()});
     }},
    {"LotteryBet", "xs", -100,
     [](PortalClient&) {
         const LotteryEntry entry{"5", "100", LotteryEntry::Kind::X35};
         Spending::getInstance().ask(Wait::LotteryBet, entry.message());
     }},
    {"Purchase", "iapResult", 50'000,
     [](PortalClient& client) {
         client.bridge.purchases.receipts.productTouched();
         client.bridge.callIn(9, R"({"signedData":"d","signature":"s"})");
     }},
};

// What befalls the first answer. The last three: the connection breaks with it, and the way back isn't
// straight.
enum Luck { Good, Late, Twice, Lost, Broken, RefusedThen, AnotherThen };

class PaidOnce : public testing::TestWithParam<std::tuple<Errand, Luck>> {
protected:
    PortalClient client{GameId::Sam};
    const Errand errand = std::get<0>(GetParam());
    const Luck luck = std::get<1>(GetParam());
    std::vector<std::string> read;

    void SetUp() override {
        client.logIn();
        client.account().vip = 10;
        // Three notes rather than one, so that a note taken twice by mistake would show in the
        // gold.
        for (int note = 0; note < 3; ++note)
            practice::Accounts::send({.from = client.name, .gold = 50'000}, client.account());
        client.lobby().accounts.of("bob", false);
        Mail::askFor(Mail::List::Gold);
        client.pass(1);
    }

    // An impatient player: until he has read what has become of it he asks again whenever he can.
    void live(double seconds) {
        // Returns true if the player did something and false if he has to wait. Dialogs come
        // first; he asks while nothing has been read and no progress is shown, and once he has
        // read a text he stops for good.
        client.pass(seconds, [this](PortalClient&) {
            if (const std::string text = client.dialog(); !text.empty()) {
                read.push_back(text);
                client.press(0);
            } else if (read.empty() && !ProgressUtil::isShown()) {
                errand.ask(client);
            } else {
                return false;
            }
            return true;
        });
    }

    void loseTheFirstAnswer() {
        client.lobby().courier = [this, lost = false](practice::Guest& guest, const std::string& message,
                                                      const std::function<void()>& deliver) mutable {
            // Messages with another event pass untouched. The exchange is reached only by a
            // matching one, so the first is caught and later ones are delivered as usual.
            if (json::text(json::parse(message), "evt") != errand.answer || std::exchange(lost, true))
                return deliver();
            if (luck == Luck::Good || luck == Luck::Twice) deliver();
            if (luck == Luck::Twice) deliver();
            if (luck == Luck::Late) guest.later(20, deliver);
        };
    }

    void comeBack() {
        // The client may have hung up by itself already, and then there is no guest whose
        // connection could be cut.
        client.guest() ? client.loseConnection() : client.socket.leaveServer();
        const std::string name = luck == Luck::RefusedThen ? "denied" : "somebody";
        // The way back leads through a refused login or another player's account first; what is
        // owed to the first player must survive that.
        if (luck != Luck::Broken) {
            client.screens.showLoginAutoConnect();
            client.socket.connect(client.portal().address);
            client.socket.sendLogin({.userName = name, .password = "secret"});
            ASSERT_TRUE(client.until([&] {
                return client.game.user.name == name ||
                       (luck == Luck::RefusedThen && !client.dialog().empty());
            }));
            // Pressed away here and not in live(), so the refusal isn't counted among the texts
            // read.
            if (luck == Luck::RefusedThen) client.press(0);
            client.socket.leaveServer();
        }
        client.logIn();
    }
};

TEST_P(PaidOnce, AndThePlayerReadsIt) {
    const std::int64_t before = client.account().gold;
    const bool isPurchase = errand.answer == std::string("iapResult");
    const bool breaks = luck >= Luck::Broken;
    if (isPurchase && breaks)
        client.portalHangsUp();  // while the store was open
    else
        loseTheFirstAnswer();
    if (breaks) {
        // Long enough to ask and lose the answer before he comes back; what was read here still
        // counts in the second live().
        live(14);
        comeBack();
    }
    live(150);
    EXPECT_EQ(client.account().gold, before + errand.gold);
    // A receipt has arrived even if nobody says so: the store has told him, and his gold is shown.
    const std::size_t told = luck == Luck::Twice ? 2 : isPurchase && luck == Luck::Lost ? 0 : 1;
    EXPECT_EQ(read.size(), told) << testing::PrintToString(read);
    // Asks the portal for the gold again, so that the client's figure is compared after a fresh
    // answer.
    client.socket.sendUAG();
    client.pass(1);
    EXPECT_EQ(client.game.user.gold, client.account().gold);
}

std::string nameOf(const testing::TestParamInfo<PaidOnce::ParamType>& info) {
    constexpr const char* lucks[]{"Good", "Late", "Twice", "Lost", "Broken", "Refused", "Another"};
    return std::get<0>(info.param).name + std::string(lucks[static_cast<int>(std::get<1>(info.param))]);
}

INSTANTIATE_TEST_SUITE_P(Gold, PaidOnce,
                         testing::Combine(testing::ValuesIn(errands),
                                          testing::Values(Luck::Good, Luck::Late, Luck::Twice, Luck::Lost,
                                                          Luck::Broken, Luck::RefusedThen,
                                                          Luck::AnotherThen)),
                         nameOf);

}  // namespace
