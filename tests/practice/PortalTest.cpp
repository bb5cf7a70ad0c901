/*
 * Checks the practice portal from outside, with players who send packets and wait for particular
 * events or packet types. A TestPlayer given a name is logged in from the start; without one it
 * has to log in itself. Time moves on by pass(), which brings greetings, pings and invitations
 * without real waiting. Most tests follow one player or a few through the lobby and its tables,
 * and the last one sends malformed data and looks whether the others can go on.
 */
#include <gtest/gtest.h>

#include <algorithm>
#include <memory>
#include <set>

#include "support/portal/TestPortal.h"

using json::Object;

namespace {

struct Seen {
    int table = 0;
    std::string address;
    int seated = 0;
    int capacity = 0;
    int stake = 0;
};

// On the way to a table, as a player goes.
std::vector<Seen> tables(TestPlayer& player, int game, int room = 1) {
    player.ask({{"evt", "selectG"}, {"gameid", game}});
    player.ask({{"evt", "selectR"}, {"gameid", game}, {"id", room}});
    player.hears("selectR");
    player.send(LobbySubscribePacket{.gameId = game, .address = "0/" + std::to_string(room)});
    std::vector<Seen> seen;
    for (const auto& table : player.receive<TableSnapshotListPacket>().snapshots)
        seen.push_back(
            {table.tableId, table.address, table.seated, table.capacity, readIntParam(table.params, "M")});
    return seen;
}

// In the order of the seats as sent; the tests rely on the first and the last name.
std::vector<std::string> names(const json::Value& table) {
    std::vector<std::string> names;
    for (const json::Value& seat : json::array(table, "ArrP")) names.push_back(json::text(seat, "N"));
    return names;
}

CreateTableRequestPacket newTable(int stake, int seats) {
    return {.gameId = 8005,
            .seats = static_cast<std::int8_t>(seats),
            .params = {Param::integer("Mark", stake), Param::integer("Player", seats)}};
}

}  // namespace

// Each address comes from the answer before, as it does for the client.
TEST(Portal, LeadsANewInstallationToItsGameServers) {
    TestPortal portal;
    // Fetches the document whose address stands under a key of the one before, so a wrong link
    // anywhere breaks the chain.
    const auto ask = [&portal](const json::Value& where, const char* key, const std::string& post = {}) {
        return json::parse(portal.get(json::text(where, key), post));
    };
    const auto links = ask(json::parse(portal.deployment), "configLinks");
    EXPECT_EQ(json::text(ask(links, "url_dis_register", R"({"bundleID":"b"})"), "id"), "77");
    const auto update = ask(links, "url_dis_get_update_info");
    EXPECT_TRUE(json::flag(update, "status"));
    const auto configuration = ask(update, "configURL");
    const auto servers = json::nested(ask(json::member(configuration, "info"), "getIpByUser"), "Lip");

    std::set<std::string> addresses;
    for (const json::Value& server : servers.GetArray()) addresses.insert(json::text(server, "Ip"));
    ASSERT_EQ(addresses.size(), 2U);
    // The address is cut at the first semicolon, and opening a line to what is left shows that a
    // server listens there.
    for (const std::string& address : addresses) TestLine(portal, address.substr(0, address.find(';')), 4123);

    std::string avatar = json::text(update, "avatar_build");
    // The address is a pattern; the 7 characters of %avaNO% give way to the picture's number.
    EXPECT_TRUE(portal.get(avatar.replace(avatar.find("%avaNO%"), 7, "30")).starts_with("\x89PNG"));
    // A path that climbs out of its folder gets an empty answer.
    EXPECT_EQ(portal.get("http://" + portal.address + ":8080/avatars/../config/texts.json"), "");
}

TEST(Portal, APlayerComesAndGoes) {
    TestPortal portal;
    TestPlayer ann(portal, "ann");
    const auto profile = ann.hears("0");
    EXPECT_EQ(json::integer(profile, "Userid"), ann.id);
    EXPECT_EQ(json::text(profile, "Username"), "ann");
    const int gold = json::integer(profile, "AG");

    ann.ask({{"evt", "selectG"}, {"gameid", 8005}});
    EXPECT_EQ(ann.hears("2").Size(), 4U);
    const auto seen = tables(ann, 8005);
    std::set<int> stakes;
    std::set<int> fills;
    for (const Seen& table : seen) stakes.insert(table.stake), fills.insert(table.seated);
    EXPECT_GT(stakes.size(), 1U);
    EXPECT_EQ(fills, (std::set{0, 1, 2, 3, 4}));

    // Finds the first table with so many seated; the set checked above holds every number from 0
    // to 4.
    const auto with = [&seen](int seated) {
        return *std::find_if(seen.begin(), seen.end(),
                             [=](const Seen& table) { return table.seated == seated; });
    };
    // Refused twice: a table whose four seats are taken, and one that doesn't exist.
    EXPECT_FALSE(ann.join(with(4).table).accepted());
    EXPECT_FALSE(ann.join(999'999).accepted());
    ASSERT_TRUE(ann.join(with(2).table).accepted());
    const auto table = ann.hears("stable");
    EXPECT_EQ(json::integer(table, "Id"), with(2).table);
    EXPECT_EQ(json::integer(table, "M"), with(2).stake);
    // Two were seated, so ann makes three, and the newcomer stands last.
    ASSERT_EQ(names(table).size(), 3U);
    EXPECT_EQ(names(table).back(), "ann");
    portal.pass(2);
    EXPECT_EQ(json::text(ann.hears("chattable"), "Name"), names(table).front());  // somebody says hello

    ann.send(LeaveRequestPacket{});
    EXPECT_EQ(json::text(ann.hears("ltable"), "Name"), "ann");
    EXPECT_TRUE(ann.receive<LeaveResponsePacket>().accepted());
    ann.ask({{"evt", "uag"}});
    EXPECT_EQ(json::integer(ann.hears("uag"), "ag"), gold);
    ann.ask({{"evt", "logout"}});
    ann.hears("logout");
}

TEST(Portal, SomeMayNotLogInAndNobodyTwice) {
    TestPortal portal;
    TestPlayer ann(portal);
    // These are refused with a reason, but the connection stays usable: ann logs in on it right
    // after.
    for (const char* name : {"denied", "", "a\nb"}) {
        const auto answer = ann.login(name);
        EXPECT_FALSE(answer.accepted()) << name;
        EXPECT_FALSE(answer.message.empty());
    }
    ASSERT_TRUE(ann.login("ann").accepted());
    TestPlayer again(portal, "ann");
    EXPECT_EQ(again.id, ann.id);
    // The later login wins. The earlier connection is told why, then closed, so receiving anything
    // more throws.
    EXPECT_FALSE(ann.receive<ForcedLogoutPacket>().message.empty());
    EXPECT_ANY_THROW(ann.receive<PingPacket>());  // hung up
}

TEST(Portal, ANewcomerIsSeatedWhereHeCanPay) {
    TestPortal portal;
    TestPlayer ben(portal);
    ben.login("ben", true);
    const auto profile = ben.hears("0");
    EXPECT_EQ(json::integer(profile, "VIP"), 0);
    // A table of room 4 costs more than a newcomer has. The search must find one he can afford
    // instead: a stake of at most a tenth of his gold, with somebody already sitting there.
    const auto dear = tables(ben, 8005, 4);
    EXPECT_FALSE(ben.join(dear.front().table).accepted());

    ben.ask({{"gameid", ben.id}, {"evt", "searchT"}});
    EXPECT_TRUE(ben.receive<JoinResponsePacket>().accepted());
    const auto table = ben.hears("stable");
    EXPECT_LE(json::integer(table, "M") * 10, json::integer(profile, "AG"));
    EXPECT_GT(names(table).size(), 1U);
}

TEST(Portal, PlayersMeetAtATableOfTheirOwn) {
    TestPortal portal;
    // Held by a pointer so that her connection can be broken in the middle of the test.
    auto ann = std::make_unique<TestPlayer>(portal, "ann");
    TestPlayer ben(portal, "ben");
    tables(*ann, 8005);
    tables(ben, 8005);
    ann->send(newTable(5000, 4));
    ASSERT_TRUE(ann->receive<JoinResponsePacket>().accepted());
    const auto opened = ann->hears("ctable");
    EXPECT_EQ(json::integer(opened, "M"), 5000);
    EXPECT_FALSE(ann->join(json::integer(opened, "Id")).accepted());  // she sits there

    // With T 0 the portal lists who is free, and with T 1 it invites the one whose id is given.
    // Ben gets the invitation and joins by its TID, while the other one in the list, who belongs
    // to the house, comes by himself.
    ann->ask({{"evt", "ivp"}, {"T", 0}, {"AG", 5000}});
    const auto free = ann->hears("ivp");
    ASSERT_GT(free.Size(), 1U);
    EXPECT_EQ(json::text(free[0], "N"), "ben");
    ann->ask({{"evt", "ivp"}, {"T", 1}, {"OID", json::integer(free[0], "Id")}, {"AG", 5000}});
    const auto invitation = ben.hears("ivp");
    EXPECT_EQ(json::text(invitation, "N"), "ann");
    ASSERT_TRUE(ben.join(json::integer(invitation, "TID")).accepted());
    EXPECT_EQ(names(ben.hears("stable")), (std::vector<std::string>{"ann", "ben"}));
    EXPECT_EQ(json::text(ann->hears("jtable"), "N"), "ben");

    // One of the house comes when he is asked, and goes when the host says so.
    ann->ask({{"evt", "ivp"}, {"T", 1}, {"OID", json::integer(free[1], "Id")}, {"AG", 5000}});
    const std::string third = json::text(ben.hears("jtable"), "N");
    EXPECT_EQ(third, json::text(free[1], "N"));
    // Ben isn't the host, so his request shouldn't send anybody away; ann's, sent next, does.
    ben.play({{"evt", "ktable"}, {"Name", third}});  // not his to say
    ann->play({{"evt", "ktable"}, {"Name", third}});
    EXPECT_EQ(json::text(ben.hears("ltable"), "Name"), third);

    ben.play({{"evt", "chattable"}, {"Name", "ann"}, {"NName", ""}, {"Data", "xin chào"}, {"T", ""}});
    const auto line = ann->hears("chattable");
    EXPECT_EQ(json::text(line, "Name"), "ben");  // whoever he says he is
    EXPECT_EQ(json::text(line, "Data"), "xin chào");
    ann->play({{"evt", "setting"}, {"M", 10'000}, {"AG", 100'000}});
    EXPECT_EQ(json::integer(ben.hears("setting"), "M"), 10'000);

    ann.reset();  // her connection breaks
    EXPECT_EQ(json::text(ben.hears("ltable"), "Name"), "ann");
    // With the host gone, ben is the one who is left, and the table passes to him.
    EXPECT_EQ(json::text(ben.hears("cctable"), "Name"), "ben");
}

TEST(Portal, TimeBringsPingsAndInvitations) {
    TestPortal portal;
    TestPlayer ann(portal, "ann");
    tables(ann, 8005);
    // Eleven seconds are enough for two pings, numbered from 1 in the order they were sent.
    portal.pass(11);
    EXPECT_EQ(ann.receive<PingPacket>().id, 1);
    EXPECT_EQ(ann.receive<PingPacket>().id, 2);
    portal.pass(30);
    const auto invitation = ann.hears("ivp");
    EXPECT_FALSE(json::text(invitation, "N").empty());
    // The invitation names a table that really has room, so ann can join it straight away.
    EXPECT_TRUE(ann.join(json::integer(invitation, "TID")).accepted());
}

TEST(Portal, SomeGamesLiveOnTheOtherServer) {
    TestPortal portal;
    constexpr int hilo = 8022;
    for (const bool elsewhere : {false, true}) {
        TestPlayer ann(portal, "ann", elsewhere);
        ann.ask({{"evt", "selectG"}, {"gameid", hilo}});
        // The first server answers too, but with an empty list for this game; the other one has
        // its 4 rooms.
        EXPECT_EQ(ann.hears("2").Size(), elsewhere ? 4U : 0U);
    }
}

TEST(Portal, LettersAndChatGoToWhomTheyAreMeantFor) {
    TestPortal portal;
    TestPlayer ann(portal, "ann");
    TestPlayer ben(portal, "ben");
    ann.ask({{"evt", "15"}, {"T", 7}, {"NN", "ben"}, {"D", "Are you there?"}});
    // The receiver is told at once that a letter has come; the letter itself he has to ask for.
    EXPECT_EQ(json::integer(ben.hears("15"), "T"), 10);
    ben.ask({{"evt", "15"}, {"T", 11}, {"P", 0}});
    const auto letters = ben.hears("20");
    EXPECT_EQ(json::text(letters[0], "From"), "ann");
    EXPECT_EQ(json::text(letters[0], "Msg"), "Are you there?");

    ben.ask({{"evt", "15"}, {"T", 12}, {"P", 0}});
    const auto gifts = ben.hears("22");
    ASSERT_GT(gifts.Size(), 0U);
    // Taking a gift by its id pays out the gold that the list promised, and afterwards the list is
    // shorter by that one gift.
    ben.ask({{"evt", "15"}, {"T", 2}, {"Arr", std::vector{json::integer(gifts[0], "Id")}}});
    EXPECT_EQ(json::integer(ben.hears("31"), "AG"), json::integer(gifts[0], "AG"));
    ben.ask({{"evt", "15"}, {"T", 12}, {"P", 0}});
    EXPECT_EQ(ben.hears("22").Size(), gifts.Size() - 1);

    // One line to ben alone, sent as boss#99, and one to everybody. Ben must hear them in this
    // order, the first already under ann's real name, ann#02, since the portal doesn't go by the
    // name in the message.
    ann.ask({{"NN", "ben"}, {"evt", "16"}, {"T", 4}, {"N", "boss#99"}, {"D", "psst"}});
    ann.ask({{"evt", "16"}, {"T", 1}, {"N", "ann#02"}, {"D", "hello all"}});
    TestPlayer cem(portal, "cem");
    EXPECT_EQ(json::text(ben.hears("16"), "N"), "ann#02");
    EXPECT_EQ(json::text(ben.hears("16"), "D"), "hello all");
}

TEST(Portal, RubbishHarmsNobodyElse) {
    TestPortal portal;
    TestPlayer ann(portal, "ann");
    const std::string deep(100'000, '[');
    // Sent three ways: by a stranger who hasn't logged in, by a guest who has, and to the web
    // port. The guest's login in each turn also shows that the portal is still there after the
    // turn before. The second string gives its length because it holds zero bytes.
    for (const std::string& rubbish :
         {std::string(1000, '\xff'), std::string("\x00\x00\x00\x09\x1e\x00\x00", 7),
          std::string(300'000, '\x01'), wire::encode(LoginRequestPacket{.user = "[]"}),
          wire::encode(ServiceTransportPacket{.serviceData = deep})}) {
        TestPlayer stranger(portal);
        stranger.say(rubbish);
        TestPlayer guest(portal, "guest");
        guest.say(rubbish);
        TestLine web(portal, portal.address, 8080);
        web.say(rubbish);
    }
    // Well-formed packets around data that is empty, of the wrong type, incomplete or out of
    // range. They come from ann herself, to the lobby and to a game.
    for (const char* data :
         {"", "7", "{}", R"({"evt":7})", R"({"evt":"selectR","id":-5})", R"({"evt":"ivp","T":1})",
          R"({"evt":"15","T":2,"Arr":[{}]})", R"({"evt":"selectG","gameid":1e99})"}) {
        ann.send(ServiceTransportPacket{.serviceData = data});
        ann.send(GameTransportPacket{.gameData = data});
    }
    ann.send(newTable(-1, 127));
    // Still answered on the same connection, so nothing sent before has cost ann her place.
    ann.ask({{"evt", "uag"}});
    EXPECT_GT(json::integer(ann.hears("uag"), "ag"), 0);
    // Listening on all of the computer's addresses is refused outright.
    EXPECT_THROW(practice::Doors().open("0.0.0.0", 4123, {}), std::invalid_argument);
}
