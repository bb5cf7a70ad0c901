#include "util/ProgressUtil.h"

#include "engine/Stage.h"

void ProgressUtil::show() {
    close();
    if (const auto& scene = Stage::current().scene()) scene->add(make<ProgressUtil>(), shownZ, shownTag);
}

void ProgressUtil::close() {
    if (const auto& scene = Stage::current().scene()) scene->removeTagged(shownTag);
}

bool ProgressUtil::isShown() {
    const auto& scene = Stage::current().scene();
    return scene && scene->child(shownTag);
}
