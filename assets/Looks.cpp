#include "Looks.h"

#include <memory>
#include <stdexcept>

#include "Pictures.h"

namespace {

constexpr Look looks[] = {
    {"arrow", paintPlate},
    {"avatar", paintPlate},
    {"backdrop", paintPlate},
    {"badge", paintPlate},
    {"bar", paintPlate},
    {"bowl", paintPlate},
    {"box", paintPlate},
    {"button", paintPlate},
    {"card", paintPlate},
    {"card-back", paintPlate},
    {"chip", paintPlate},
    {"coin", paintPlate},
    {"dice", paintPlate},
    {"felt-half", paintPlate},
    {"figure", paintPlate},
    {"frame", paintPlate},
    {"gradient", paintPlate},
    {"grid", paintPlate},
    {"icon", paintPlate},
    {"panel", paintPlate},
    {"pattern", paintPlate},
    {"plate", paintPlate},
    {"ring", paintPlate},
    {"round-button", paintPlate},
    {"star", paintPlate},
    {"wheel", paintPlate},
    // No picture: these write their files themselves. Where no function stands yet, nothing is written.
    {"font", nullptr, drawFont},
    {"particles"},  // drawParticles
    {"scene"},      // drawScene
    {"sheet"},      // drawSheet
    {"skeleton"},   // drawSkeleton
    {"sound", nullptr, drawSound},
    // Written by another row, as its note says.
    {"part"},
};

}  // namespace

const Look* findLook(std::string_view name) {
    for (const Look& look : looks)
        if (look.name == name) return &look;
    return nullptr;
}

void draw(const Item& item, const std::filesystem::path& root) {
    const Look& look = *findLook(item.look);
    std::filesystem::create_directories((root / item.path).parent_path());
    if (look.files) look.files(item, root);
    if (look.picture) savePicture(item, look.picture, root / item.path);
}
