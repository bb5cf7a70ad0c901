/*
 * Short scale animations for nodes: popOut also removes its box, and beckon repeats until calm
 * ends it.
 */
#include "util/Motion.h"

#include "engine/scene/Actions.h"
#include "engine/scene/Node.h"

void popIn(Node& box, float from, float top) {
    box.setScale(from);
    box.run(sequence(scaleTo(0.15, top), scaleTo(0.1, 1)));
}

void popOut(Node& box) {
    box.stopActions();  // it may still be springing open
    box.run(sequence(scaleTo(0.08, 1.2f), scaleTo(0.13, 0.3f), removeSelf()));
}

void pulse(Node& node, float rest, float by) {
    node.run(sequence(scaleTo(0.1, rest + by), scaleTo(0.1, rest)));
}

void beckon(Node& node, float rest, float by) {
    // Ends an earlier beckoning, so that calling this twice doesn't run two.
    calm(node, rest);
    node.run(forever(sequence(scaleTo(0.3, rest + by), scaleTo(0.3, rest))));
}

void calm(Node& node, float rest) {
    // Stopping comes first, since a running action would overwrite the scale.
    node.stopActions();
    node.setScale(rest);
}
