/*
 * Looks up the builder that an item's motion names and lets it fill a fresh skeleton, whose tracks
 * are checked against the item before it is saved below the given root.
 */
#include <stdexcept>

#include "Motions.h"
#include "assets/Looks.h"

namespace {

constexpr struct {
    std::string_view name;
    void (*build)(Skeleton&, const Item&);
} motions[] = {
    {"burst", moveBurst},   {"clock", moveClock}, {"dealer", moveDealer},   {"explosion", moveExplosion},
    {"flames", moveFlames}, {"flash", moveFlash}, {"glow", moveGlow},       {"logo", moveLogo},
    {"pulse", movePulse},   {"ring", moveRing},   {"shaker", moveShaker},   {"tank", moveTank},
    {"throw", moveThrow},   {"title", moveTitle}, {"verdict", moveVerdict},
};

}  // namespace

void drawSkeleton(const Item& item, const std::filesystem::path& root) {
    for (const auto& motion : motions) {
        if (motion.name != item.motion) continue;
        Skeleton skeleton;
        // Builders name "all" as the parent of their pieces, so it has to exist before they run.
        skeleton.joint("all", "", 0, item.lift);
        motion.build(skeleton, item);
        // A missing track throws before save is reached.
        for (const std::string& track : item.tracks)
            if (!skeleton.has(track)) throw std::runtime_error("a " + item.motion + " has no track " + track);
        skeleton.save(root / item.path);
        return;
    }
    throw std::runtime_error("unknown motion \"" + item.motion + "\"");
}
