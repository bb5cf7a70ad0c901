/*
 * Puts short-lived figures into a given node. Each runs its own sequence that ends with its
 * removal, so the caller has nothing to clean up.
 */
#include "gui/table/parts/WinShow.h"

#include "engine/scene/Actions.h"
#include "engine/scene/Particles.h"
#include "engine/scene/Skeleton.h"
#include "util/Layout.h"

namespace {

// With the fade of 0.7 a title is gone after 4.2 seconds; the figure over a seat goes without a
// fade after 3.5.
constexpr double stays = 3.5;

void showTitle(Node& layer, int z, const std::shared_ptr<Skeleton>& figure, float belowMiddle) {
    put(layer, figure, Stage::current().size().middle() - Vec2{0, belowMiddle}, z);
    figure->setScale(1.2f);
    figure->play("animation");
    figure->run(sequence(delay(stays), fadeOut(0.7), removeSelf()));
}

}  // namespace

void WinShow::won(Node& layer, int z) {
    showTitle(layer, z, Skeleton::create("spine/hilo/thang/skeleton.json", "spine/hilo/thang/skeleton.atlas"),
              100);
}

void WinShow::lost(Node& layer, int z) {
    showTitle(layer, z, Skeleton::create("spine/hilo/thua/skeleton.json", "spine/hilo/thua/skeleton.atlas"),
              50);
}

void WinShow::rainOfCoins(Node& layer, int z) {
    const Size window = Stage::current().size();
    const auto rain = put(layer, Node::create(), {0, window.height / 2}, z);
    put(*rain, Particles::create("spine/hilo/thang/particle.plist"), {window.width / 2, 0.2f * window.height})
        ->setScale(0.5f);
    // The fade runs on the parent node, and without this the coins in it would stay opaque until
    // they vanish.
    rain->setPassesOpacity(true);
    rain->run(sequence(delay(4), fadeOut(0.5), removeSelf()));
}

// Its looped animation has no end of its own, so the delayed removal is what ends it. A caller who
// keeps the pointer doesn't keep the figure on the seat.
std::shared_ptr<Node> WinShow::overSeat(Node& seatView) {
    constexpr int abovePlates = 10;
    const auto figure = put(seatView, Skeleton::create("spine/win/skeleton.json", "spine/win/skeleton.atlas"),
                            {seatView.size().width / 2, 30}, abovePlates);
    figure->play("animation", true);
    figure->run(sequence(delay(stays), removeSelf()));
    return figure;
}
