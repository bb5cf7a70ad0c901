/*
 * Drives the roulette as a player would and plays the server's part towards it. sitDown() comes
 * first; then taps at fixed points lay chips, spin() presses the button and reads back the bet
 * that went out, and the receive methods feed in the result as JSON.
 */
#pragma once

#include "gui/Features.h"
#include "support/LobbyClient.h"

// A player at the roulette, who touches what he sees there.
//     RouletteClient client;
//     client.sitDown(1'000);
//     client.lay("200", {RouletteClient::seven});
//     EXPECT_EQ(client.spin(), "7; 200;");
class RouletteClient : public LobbyClient {
public:
    using LobbyClient::LobbyClient;

    // In a window 1280 wide.
    static constexpr Vec2 zero{176, 446}, four{317, 364}, seven{388, 364}, eight{388, 446}, nine{388, 532},
        thirtySix{1051, 532}, firstColumn{1122, 360}, firstDozen{347, 278}, red{572, 192};
    static constexpr Vec2 undo{387, 72}, clear{490, 72}, reBet{592, 72}, allIn{1155, 202}, back{1168, 655};

    void sitDown(std::int64_t gold = 100'000, const std::string& name = "ann") {
        enterHall({.gold = gold, .name = name});
        openFeature(Feature::Roulette);
        settle();
    }
    void tap(const std::vector<Vec2>& points) {
        for (const Vec2 point : points) stage.touch(point);
        stage.step(0);
    }
    void lay(const std::string& chip, const std::vector<Vec2>& fields) {
        // The chip is touched only if a button with its "_2" picture is found; otherwise the
        // fields are tapped straight away.
        if (const std::string pale = art("chip" + chip + "_2"); button(pale)) touch(pale);
        tap(fields);
    }
    // The numbers and the amounts that were sent; empty when nothing was.
    std::string spin() {
        // Throws away what was sent earlier, so that the messages below come from this touch
        // alone.
        sent();
        touch(art("button_spin"));
        const Texts messages = sent();
        if (messages.empty()) return "";
        EXPECT_EQ(messages.size(), 2U);
        // The bet must come first and this request last, because the front message is the one
        // parsed below.
        EXPECT_EQ(messages.back(), R"({"evt":"uag"})");
        const json::Document bet = json::parse(messages.front());
        EXPECT_EQ(json::text(bet, "evt"), "rlm");
        return json::text(bet, "Num") + ' ' + json::text(bet, "LQ");
    }
    // Two messages make up a result: the number, then the gold won, which goes out even when it is
    // 0.
    void receiveResult(int number, std::int64_t won = 0) {
        receive(json::Object{{"evt", "rl"}, {"N", number}, {"id", 1}}.text());
        receive(json::Object{{"evt", "frl"}, {"AG", won}}.text());
    }
    void receiveGold(std::int64_t gold) { receive(json::Object{{"evt", "uag"}, {"ag", gold}}.text()); }
    void finish(int number = 17) {
        receiveResult(number);
        stage.run(13);
    }

    // The shown pictures whose names begin so.
    std::vector<const Sprite*> all(const std::string& name) {
        std::vector<const Sprite*> found;
        stage.find([&](const Node& node) {
            const auto* sprite = dynamic_cast<const Sprite*>(&node);
            // A match on the beginning, without ".png": all("chip") finds "chip200_2.png" too.
            if (sprite && sprite->picture() && sprite->shown() &&
                sprite->picture()->name.starts_with("img/Roulette/" + name))
                found.push_back(sprite);
            // Never accepts a node, so the search goes on through the rest and `found` collects
            // every match.
            return false;
        });
        return found;
    }
    bool works(const std::string& name) { return button(art(name))->enabled(); }
    static std::string art(const std::string& name) { return "img/Roulette/" + name + ".png"; }
};
