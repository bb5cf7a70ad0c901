/*
 * Takes sound messages, spoils each in every way that spoilt() knows and feeds the results to a
 * client standing in different places. serviceMessages and tableMessages are the samples; spoilt()
 * works on their parsed form and returns texts. The first test sends them at each screen and then
 * checks that an ordinary message still works. The second keeps windows with a pending action
 * open, takes away the letters they are about and fills them with unreadable text. Few results are
 * compared, since a crash or a sanitizer report is what would fail here.
 */
#include <gtest/gtest.h>
#include <rapidjson/stringbuffer.h>
#include <rapidjson/writer.h>

#include "support/MailClient.h"

// What a server should never send must leave the client unharmed; the sanitizers watch.

namespace {

// Samples have to be valid JSON, because spoilt() starts from the parsed value and changes one
// place at a time. Many carry a second JSON text in data, escaped as a string, which is spoilt
// from within as well. A new service event is covered by adding one line here.
const char* const serviceMessages[] = {
    R"({"evt":"0","data":"{\"Userid\":501,\"Username\":\"Ann\",\"AG\":150000,\"LQ\":3,\"VIP\":2,\"Tinyurl\":\"fb.1\",\"CMsg\":1,\"A\":5,\"MT\":0,\"NM\":205,\"DN\":\"A\",\"UsernameLQ\":\"Velo\"}"})",
    R"({"evt":"2","data":"[{\"Id\":1,\"Name\":\"r1\",\"MaxTable\":50,\"CurPlay\":10,\"MaxPlay\":200,\"CurTable\":3}]"})",
    R"({"evt":"selectR"})",
    R"({"evt":"pctable","data":"[{\"M\":1000,\"D\":1,\"T\":1}]"})",
    R"({"evt":"uag","ag":5000,"lq":1,"vip":1})",
    R"({"evt":"uvip","AG":5000})",
    R"({"evt":"iapResult","goldPlus":1,"msg":"%s%n"})",
    R"({"evt":"iap_ios","gold":1,"vip":1})",
    R"({"evt":"pf"})",
    R"({"evt":"changepass","error":1})",
    R"({"evt":"changea","error":0})",
    R"({"evt":"RUF","U":"Đặng Thị Bích Ngọc"})",
    R"({"evt":"ivp","N":"bob","AG":1,"T":"x","TID":7,"AGU":1,"data":"[{\"N\":\"ann\"}]"})",
    R"({"evt":"logout"})",
    R"({"evt":"reconnect","Cmd":"33"})",
    R"({"evt":"firstlogin","ListCF":"1;2;3;4;5;","ListF":"1;2;3;4;5;","ListO":"1;2;3;4;5;","OD":1,"CF":1})",
    R"({"evt":"velodaily","M":1,"X":1,"F":1,"D":1,"R":1})",
    R"({"evt":"20","data":"[{\"Id\":1,\"T\":2,\"Vip\":1,\"From\":\"a\",\"To\":\"b\",\"AG\":1,\"I\":1,\"Msg\":\"m\",\"Time\":1,\"S\":true,\"D\":false}]"})",
    R"({"evt":"22","data":"[{\"Id\":1,\"From\":\"Ann\",\"AG\":1},{\"Id\":2,\"From\":\"b\",\"AG\":1}]"})",
    R"({"evt":"15","T":10})",
    R"({"evt":"10","Cmd":"done","data":"done"})",
    R"({"evt":"31","AG":50000})",
    R"({"evt":"16","N":"ann#12","T":2,"D":"hi"})",
    R"({"evt":"7","data":"2000"})",
    R"({"evt":"agvideo","AG":500})",
    R"({"evt":"GiftCode","Msg":"no"})",
    R"({"evt":"salert","data":"a<b>c<d"})",
    R"({"evt":"100","Cmd":"news"})",
    R"({"evt":"SAON","Cmd":"50%"})",
    R"({"evt":"SAOFF"})",
    R"({"evt":"fb","error":0,"AG":1})",
    R"({"evt":"xs","AG":1})",
    R"({"evt":"rl","N":1,"id":1,"LQ":1})",
    R"({"evt":"frl","AG":1})",
    R"({"evt":"am","M":1})",
};

// These go through the table's path. The second is also picked by its index in the last test, so
// the order matters.
const char* const tableMessages[] = {
    R"({"evt":"setting","data":"{\"M\":5000,\"V\":1,\"AG\":1,\"MF\":200,\"T\":1,\"G\":1,\"F\":1}"})",
    R"({"evt":"chattable","Name":"ann","NName":"bob","Data":"hi","T":"*e1"})",
    R"({"evt":"chattable","Name":"ann","NName":"bob","Data":"","T":"*f1"})",
    R"({"evt":"am","N":"me","M":1})",
};

// Turns a parsed value back into text, so that the members left alone reach the client with their
// values unchanged.
std::string written(const json::Value& value) {
    rapidjson::StringBuffer buffer;
    rapidjson::Writer<rapidjson::StringBuffer> writer(buffer);
    value.Accept(writer);
    return buffer.GetString();
}

// The value with any part of it missing, of another kind, negative or huge; texts that carry JSON included.
std::vector<std::string> spoilt(const json::Value& value) {
    // Stand in for the whole value, whatever its kind was. The two long numbers are the limits of
    // 64 bits with a sign; 1e300 is a valid number that fits no integer type.
    std::vector<std::string> all{
        "null",   "true", "-1", "9223372036854775807", "-9223372036854775808", "1e300", "\"\"",
        "\"x;\"", "[]",   "{}"};
    if (value.IsObject()) {
        // Each member in turn is left out and then replaced by every spoilt form of itself, while
        // the others stay. For {"evt":"pf"} that gives the 10 replacements of the whole, 1 object
        // without evt and 10 with another evt, 21 texts in all.
        for (const auto& spoiltMember : value.GetObject()) {
            const auto with = [&](const std::string* replacement) {
                std::string text;
                for (const auto& member : value.GetObject()) {
                    // Compared by address, since both loops walk the same object; a comparison by
                    // name would hit two members if a name occurred twice.
                    const bool isIt = &member == &spoiltMember;
                    if (isIt && !replacement) continue;
                    text += (text.empty() ? "" : ",") + written(member.name) + ':' +
                            (isIt ? *replacement : written(member.value));
                }
                all.push_back('{' + text + '}');
            };
            // A null pointer stands for leaving the member out.
            with(nullptr);
            for (const std::string& replacement : spoilt(spoiltMember.value)) with(&replacement);
        }
    } else if (value.IsArray() && !value.Empty()) {
        // Only the first element is spoilt and the others are dropped, so each result is an array
        // of one. An empty array has nothing to spoil and gets only the general replacements.
        for (const std::string& element : spoilt(value[0])) all.push_back('[' + element + ']');
    } else if (value.IsString()) {
        // A string that is not JSON, such as "pf", parses to neither object nor array and adds
        // nothing. One that is gets spoilt inside and is wrapped up as a text again, so the outer
        // message stays well formed and the damage reaches the inner parser.
        const json::Document inner = json::parse(value.GetString());
        if (inner.IsObject() || inner.IsArray())
            for (const std::string& text : spoilt(inner)) all.push_back(json::Object::Part(text).text());
    }
    return all;
}

}  // namespace

TEST(BadMessages, NoneHarmsTheClientWhereverItStands) {
    using Place = void (*)(TestClient&);
    // The bare client, the hall, the lobby and a table: the same message meets different views, or
    // none at all.
    const Place places[] = {[](TestClient&) {}, [](TestClient& client) { client.openHall(); },
                            [](TestClient& client) { client.openLobby(); },
                            [](TestClient& client) { client.openTable(8024); }};
    for (const Place place : places) {
        TestClient client;
        place(client);
        // The samples speak of "me" and "ann", so both must exist for the handlers to get past
        // looking them up. Seats are given only where there is a table.
        client.game.user.name = "me";
        const auto table = client.screens.currentView;
        for (const char* name : {"me", "ann"}) {
            const PlayerPtr player = client.game.addPlayer({.name = name});
            if (table) client.seat(player);
        }
        client.open<TestBank>(tags::bank);
        for (const char* message : serviceMessages) {
            for (const std::string& bad : spoilt(json::parse(message))) client.receive(bad);
            // Gives whatever the messages have set going some frames to run before the next sample
            // comes.
            client.stage.run(0.1);
        }
        for (const char* message : tableMessages)
            for (const std::string& bad : spoilt(json::parse(message))) {
                client.receiveAtTable(bad);
                if (!table) continue;
                // Both handlers are also called directly with every text, so that one whose evt is
                // spoilt, or belongs to another event, still reaches them.
                GeneralHandler::chattable(*table, json::parse(bad));
                GeneralHandler::am(*table, json::parse(bad));
            }
        client.stage.run(5);
        // A sound message at the end has to be obeyed exactly, which shows that the client is not
        // merely alive but still listening.
        client.receive(R"({"evt":"uag","ag":5000})");
        EXPECT_EQ(client.game.user.gold, 5'000);
    }
}

TEST(BadMessages, NoneHarmsLettersGoldAndChatsThatAreOpen) {
    using Place = void (*)(MailClient&);
    // Each place leaves the player in the middle of something: a letter open, a deletion or a note
    // begun, a chat on the screen. Those windows may refer to entries that the following messages
    // replace.
    const Place places[] = {[](MailClient& client) {
                                client.openMailbox({{}});
                                client.tap("hello");
                            },
                            [](MailClient& client) {
                                client.openMailbox({{}});
                                client.tap(CFS("xoa"));
                            },
                            [](MailClient& client) {
                                client.openBank({{.gold = 1}});
                                client.tap("hello");
                            },
                            [](MailClient& client) {
                                client.openBank({{.from = "ann", .gold = 50'000}});
                                client.tap(CFS("ket_bac"));
                                client.tapStoredNote();
                                client.touch("img/bank/popup/+_on_btn.png");
                            },
                            [](MailClient&) { openFeature(Feature::LobbyChat); },
                            [](MailClient& client) {
                                client.sitDown();
                                client.openTableChat();
                            }};
    // Holds format directives, the bytes FF and C3 that form no valid UTF-8 here, 100,000 letters,
    // and at the end two bytes of a character that needs three. Cutting, measuring or formatting
    // such a text must not run past its end.
    const std::string rubbish = "%s%n#\xff\xc3 " + std::string(100'000, 'x') + "\xe1\xba";
    const std::vector<Post> letters{{.from = rubbish, .text = rubbish, .gold = -5, .time = INT64_MAX},
                                    {.gold = 7}};
    for (const Place place : places) {
        MailClient client;
        place(client);
        // Only events 20, 22 and 16 are used here; the test above covers the other samples.
        for (const std::string message : serviceMessages)
            if (const std::string event = json::text(json::parse(message), "evt");
                event == "20" || event == "22" || event == "16")
                for (const std::string& bad : spoilt(json::parse(message))) client.receive(bad);
        if (const auto table = client.screens.currentView)
            for (const std::string& bad : spoilt(json::parse(tableMessages[1])))
                GeneralHandler::chattable(*table, json::parse(bad));
        // What he was about to do is about letters that are gone.
        client.receiveLetters({});
        client.receiveGold({});
        client.stage.run(0.3);
        // Taps whichever of these buttons is still there, since a window may have closed along
        // with its letters.
        for (const char* button : {"ok", "reply", "receive"})
            if (client.label(CFS(button))) client.tap(CFS(button));
        // An empty list in a request would mean that the client asked for something to be done
        // with no letter at all.
        for (const std::string& request : client.sent()) EXPECT_EQ(request.find("[]"), std::string::npos);

        // Now the windows that stayed open are filled again, this time with extreme values:
        // negative gold, the latest possible time and the unreadable text.
        client.receiveLetters(letters);
        client.receiveGold(letters);
        client.receiveLine(rubbish, 1, rubbish);
        if (client.screens.currentView) client.receiveAtSeat("bob", rubbish);
        client.stage.run(0.3);
        client.stage.touch({640, 380});  // opens it, where there is a list
        client.stage.run(0.3);
    }
}
