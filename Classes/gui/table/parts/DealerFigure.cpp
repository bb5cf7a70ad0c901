/*
 * Loops the dealing animation for the given seconds, then brings the skeleton back to rest;
 * dealing again restarts the wait.
 */
#include "gui/table/parts/DealerFigure.h"

#include "engine/scene/Actions.h"
#include "engine/scene/Skeleton.h"
#include "util/Layout.h"

void DealerFigure::init() {
    figure_ = put(*this, Skeleton::create("spine/dealer/skeleton.json", "spine/dealer/skeleton.atlas"), {});
}

void DealerFigure::deal(double seconds) {
    stopActions();
    figure_->play("animation", true);
    after(seconds, [this] {
        figure_->clear();
        figure_->setUp();
    });
}
