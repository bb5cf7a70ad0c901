#include "gui/roulette/RouletteEvents.h"

#include "network/SocketZq.h"

namespace {

// When the message has what it is about. The wheel may have been closed meanwhile.
template <class Call>
HandlerParseJson::Handler with(const char* key, Call call) {
    return [key, call](const json::Value& message) {
        if (!json::member(message, key).IsNull()) call(screen<RouletteScreen>(tags::roulette).get(), message);
    };
}

// The server pays a spin when it is asked to, wherever the player is by then.
void number(RouletteScreen* wheel, const json::Value& message) {
    SocketZq::getInstance().sendService({{"evt", "frl"}, {"id", json::integer(message, "id")}});
    if (wheel) wheel->numberDrawn(json::integer(message, "N"));
}

void result(RouletteScreen* wheel, const json::Value& message) {
    if (wheel) {
        wheel->SpinWheel(json::gold(message, "AG"));
        SocketZq::getInstance().backGameClick();
    }
    SocketZq::getInstance().sendUAG();
}

void gold(RouletteScreen* wheel, const json::Value& message) {
    if (!wheel) return;
    wheel->goldReceived(json::gold(message, "M"));
    SocketZq::getInstance().sendUAG();
}

}  // namespace

void enterRouletteEvents(HandlerParseJson& events) {
    events.on({"13"}, [](const json::Value&) {
        if (const auto wheel = screen<RouletteScreen>(tags::roulette)) wheel->betRefused();
    });
    events.on({"rl"}, with("N", number));
    events.on({"frl"}, with("AG", result));
    events.on({"am"}, with("M", gold));
}
