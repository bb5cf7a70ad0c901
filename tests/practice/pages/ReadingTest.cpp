/*
 * Opens rules, news and rates as a visitor and gathers a picture of every page read into one PNG
 * sheet. The read lambda taps a title, waits, and checks the text.
 */
#include "gui/Features.h"
#include "support/Gallery.h"
#include "support/portal/Tourist.h"

namespace {

// The portal's real pages, as they are read inside the client.
TEST(ReadingGallery, RulesNewsAndRates) {
    Tourist reader;
    reader.arrive();
    Gallery sheet(2);
    const auto read = [&](const std::string& what = {}) {
        if (!what.empty()) reader.tap(reader.stage.shown(what));
        // The page must have come first, or check and picture would catch an unfinished screen.
        reader.awaitPage();
        EXPECT_EQ(unreadable(reader.stage), "");
        sheet.add(reader.stage.picture());
    };
    openFeature(Feature::Rules);
    reader.rest();
    for (const char* game : {"game_binh", "game_sam"}) {
        read(CFS(game));
        reader.stage.touch({230, 530});  // back to the list
    }
    read(CFS("game_policy"));
    reader.stage.back();

    openFeature(Feature::News);
    reader.rest();
    read("02/03/2026");
    reader.stage.back();
    openFeature(Feature::TopUp);
    reader.rest();
    read(CFS("rate"));
    EXPECT_TRUE(sheet.savePng("web-pages.png"));
}

}  // namespace
