/*
 * Feeds small catalogues to readCatalogue and drawAssets and looks at what comes out. The
 * Catalogue test turns the reader's exception into a text and compares that. The Workshop tests
 * draw from one folder into another, change one thing and draw again into the same target, so a
 * later call meets what the earlier ones left there. They judge by the files in the target and by
 * the numbers of drawn and removed files that drawAssets returns.
 */
#include <gtest/gtest.h>

#include "assets/Catalogue.h"
#include "assets/Workshop.h"
#include "assets/kit/Page.h"
#include "support/Folder.h"

// The font library keeps a little for ever once a caption has been drawn.
extern "C" const char* __lsan_default_suppressions() {
    // LeakSanitizer looks this function up by its plain C name, hence the extern "C"; a leak with
    // this library in its call stack is then not reported.
    return "leak:libfontconfig.so";
}

namespace {

const std::string head = "path\twidth\theight\tlook\tcolour\tcaption\tnote\n";

// An empty answer means that the rows were taken.
std::string complaint(const std::string& rows) {
    const Folder folder;
    folder.write("catalogue.tsv", head + rows);
    try {
        readCatalogue(folder.path / "catalogue.tsv");
    } catch (const CatalogueError& error) {
        const std::string text = error.what();
        // What stands before the file's name depends on where the folder lies, so it is cut off. A
        // message without the name makes substr throw, which fails the test too.
        return text.substr(text.find("catalogue.tsv"));
    }
    return "";
}

TEST(Catalogue, BadRowsAreNamedByFileAndLine) {
    const std::string good = "img/a.png\t10\t10\tplate\t#2f6fb5\t\tfine; alpha=60\n";
    EXPECT_EQ(complaint(good), "");
    EXPECT_EQ(complaint(good + "img/b.png\t10\t10\tplait\t#2f6fb5\t\t\n"),
              "catalogue.tsv:3: error: unknown look \"plait\"");
    EXPECT_EQ(complaint(good + good), "catalogue.tsv:3: error: \"img/a.png\" is there twice");
    for (const char* row : {
             "img/b.png\t10\t10\tplate\t#2f6fb5\t\n",              // a column missing
             "img/b.png\t\t10\tplate\t#2f6fb5\t\t\n",              // no width
             "img/b.png\t10\t10\tplate\t\t\t\n",                   // no colour
             "img/b.png\t10\t10\tplate\tblue\t\t\n",               // no colour either
             "../b.png\t10\t10\tplate\t#2f6fb5\t\t\n",             // outside the asset folder
             "img/b.png\t10\t10\tplate\t#2f6fb5\t\tinsert=4\n",    // a note that nobody reads
             "img/b.png\t10\t10\tplate\t#2f6fb5\t\thole=1,2,3\n",  // half a rectangle
         })
        EXPECT_TRUE(complaint(good + row).starts_with("catalogue.tsv:3: error: ")) << row;
}

struct Source : Folder {
    Source() { write("texts.tsv", "ok\tĐồng ý\tOK\n"); }
};

TEST(Workshop, DrawsOnlyWhatChanged) {
    const Source source;
    const Folder target;
    const std::string a = "img/a.png\t10\t10\tplate\t#2f6fb5\t\t\n",
                      b = "img/b/b.png\t20\t10\tplate\t#2f6fb5\t\t\n";
    // The second picture has a folder to itself, so that the end of the test can see an emptied
    // folder go.
    source.write("catalogue.tsv", head + a + b);
    drawAssets(source.path, target.path);
    EXPECT_TRUE(std::filesystem::exists(target.path / "img/b/b.png"));
    EXPECT_EQ(drawAssets(source.path, target.path).drawn, 0);

    const std::string larger = "img/a.png\t30\t10\tplate\t#2f6fb5\t\t\n";
    source.write("catalogue.tsv", head + larger + b);
    EXPECT_EQ(drawAssets(source.path, target.path).drawn, 2) << "the picture and the copy of the catalogue";

    std::filesystem::remove(target.path / "img/a.png");
    // The catalogue is the same as before, so its copy is not counted this time.
    EXPECT_EQ(drawAssets(source.path, target.path).drawn, 1) << "a file that was lost comes back";

    source.write("catalogue.tsv", head + larger);
    // The folder img/b goes with its only file but is not counted.
    EXPECT_EQ(drawAssets(source.path, target.path).removed, 1);
    EXPECT_FALSE(std::filesystem::exists(target.path / "img/b"));
}

TEST(Workshop, WritesTheTextsInBothLanguages) {
    const Source source;
    const Folder target;
    source.write("catalogue.tsv", head);
    drawAssets(source.path, target.path);
    EXPECT_NE(target.read("config/texts.json").find("Đồng ý"), std::string::npos);
    EXPECT_NE(target.read("en/config/texts.json").find("\"OK\""), std::string::npos);
}

TEST(Workshop, DrawsEnglishCaptionsUnlessThereIsRealArt) {
    const Source source;
    const Folder target;
    source.write("catalogue.tsv", head + "img/a.png\t90\t40\tbutton\t#2f6fb5\tCHƠI\ten=PLAY\n" +
                                      "img/b.png\t90\t40\tbutton\t#2f6fb5\tPLAY\t\n");
    drawAssets(source.path, target.path);
    // Both rows agree in size, look, colour and English caption, so the two files must be equal
    // byte for byte. The second row has no en= and so gets no file under en/.
    EXPECT_EQ(target.read("en/img/a.png"), target.read("img/b.png"));
    EXPECT_NE(target.read("img/a.png"), target.read("img/b.png"));
    EXPECT_FALSE(std::filesystem::exists(target.path / "en/img/b.png"));

    // Real art for the picture also ends its English version: the file drawn a moment ago has to
    // disappear.
    source.write("real/img/a.png", "real");
    drawAssets(source.path, target.path);
    EXPECT_FALSE(std::filesystem::exists(target.path / "en/img/a.png"));
}

TEST(Workshop, MissesACompanionThatNoRowDraws) {
    const Source source;
    const Folder target;
    source.write("catalogue.tsv", head + "fonts/small.png\t0\t0\tpart\t\t\t\n");
    // Twice, because a failed build must not leave anything behind that lets the next one pass.
    for (int build = 1; build <= 2; ++build) {
        try {
            drawAssets(source.path, target.path);
            ADD_FAILURE() << "build " << build;
        } catch (const CatalogueError& error) {
            EXPECT_TRUE(
                std::string(error.what()).ends_with("catalogue.tsv:2: error: no row draws this file"));
        }
    }
}

TEST(Workshop, RealArtTakesThePlaceOfTheDrawnAndGivesItBack) {
    const Source source;
    const Folder target;
    source.write("catalogue.tsv", head + "img/a.png\t10\t10\tplate\t#2f6fb5\t\t\n");
    source.write("real/img/a.png", "real");
    drawAssets(source.path, target.path);
    EXPECT_EQ(target.read("img/a.png"), "real");

    std::filesystem::remove(source.path / "real/img/a.png");
    drawAssets(source.path, target.path);
    const std::string drawn = target.read("img/a.png");
    EXPECT_TRUE(drawn.starts_with("\x89PNG"));

    // Real art of 20 by 30 for a row that says 10 by 10: the result must have the catalogue's size
    // but not the drawn picture's content.
    Page(20, 30).save(source.path / "real/img/a.png");
    drawAssets(source.path, target.path);
    EXPECT_NE(target.read("img/a.png"), drawn);
    // 8 bytes of signature, 4 of length, 4 of chunk name, then 4 each for width and height make
    // 24.
    EXPECT_EQ(target.read("img/a.png").substr(0, 24), drawn.substr(0, 24)) << "where a PNG says its size";
}

}  // namespace
