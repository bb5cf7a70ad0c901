#include "gui/roulette/RouletteEvents.h"

#include "network/SocketZq.h"

namespace {

// While the wheel is open, and the message has what it is about.
template <class Call>
HandlerParseJson::Handler withWheel(const char* key, Call call) {
    return [key, call](const json::Value& message) {
        const auto wheel = screen<RouletteScreen>(tags::roulette);
        if (wheel && !json::member(message, key).IsNull()) call(*wheel, message);
    };
}

void number(RouletteScreen& wheel, const json::Value& message) {
    SocketZq::getInstance().sendService({{"evt", "frl"}, {"id", json::integer(message, "id")}});
    wheel.numberDrawn(json::integer(message, "N"));
}

void result(RouletteScreen& wheel, const json::Value& message) {
    wheel.SpinWheel(json::gold(message, "AG"));
    SocketZq::getInstance().backGameClick();
    SocketZq::getInstance().sendUAG();
}

void gold(RouletteScreen& wheel, const json::Value& message) {
    wheel.goldReceived(json::gold(message, "M"));
    SocketZq::getInstance().sendUAG();
}

}  // namespace

void enterRouletteEvents(HandlerParseJson& events) {
    events.on({"rl"}, withWheel("N", number));
    events.on({"frl"}, withWheel("AG", result));
    events.on({"am"}, withWheel("M", gold));
}
