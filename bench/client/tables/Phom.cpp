#include "TableBench.h"
#include "gui/phom/GameView.h"
#include "gui/phom/PopupHaBai.h"

namespace {

// The popup stays until he lays down, which he does by hand: left alone, it would send a request.
void answersPopup(TableClient& client, const std::string& message) {
    const auto popup = client.table<PhomGameView>().popup();
    if (!popup || json::text(json::parse(message), "evt") != "hc") return;
    popup->byHand->click();
    popup->ok->click();
}

const bool entered =
    enterTableBench({.name = "Phom", .game = GameId::Phom, .hand = "phom", .before = answersPopup});

}  // namespace
