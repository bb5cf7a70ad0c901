/*
 * Loads pictures and sprite sheets from a folder filled by each test and checks what comes out,
 * above all when a file is missing, cut short or lying about its size. The fixture collects log
 * lines, so that tests can also count the complaints. Wherever a scene asks for a picture it gets
 * a replacement, while decode answers null for bytes it refuses.
 */
#include <gtest/gtest.h>

#include "engine/base/Log.h"
#include "engine/scene/NineSlice.h"
#include "engine/scene/Sprite.h"
#include "engine/scene/Stage.h"
#include "support/Folder.h"

namespace {

using namespace std::literals;

// The folder has to be declared before the stage, because members are initialised in that order
// and the stage is given the folder's path.
struct PicturesTest : testing::Test {
    Folder folder;
    Stage stage{{.assets = {folder.path}}};
    std::vector<std::string> log;

    void SetUp() override {
        logs::setSink([this](LogLevel, const std::string& line) { log.push_back(line); });
    }
    // The sink holds a pointer to this fixture, so it must be gone before the fixture is.
    void TearDown() override { logs::setSink(nullptr); }
    void draw(const std::string& name, int width, int height) {
        ASSERT_TRUE(Pixels(width, height).savePng(folder.path / name));
    }
    // Wraps the frames in a sheet that names sheet.png as its picture, so a test has to draw a
    // file of that name first.
    void sheet(const std::string& name, const std::string& frames) {
        folder.write(name, "<plist><dict><key>frames</key><dict>" + frames +
                               "</dict><key>metadata</key><dict><key>format</key><integer>2</integer>"
                               "<key>textureFileName</key><string>sheet.png</string></dict></dict></plist>");
    }
};

TEST_F(PicturesTest, AMissingOneHasTheSizeItShouldHaveAndOneLineInTheLog) {
    folder.write("catalogue.tsv", "path\twidth\theight\tlook\nimg/a.png\t120\t80\tplate\n");
    EXPECT_FALSE(Pictures::exists("img/a.png"));
    // No such file exists; 120 by 80 comes from its row in the catalogue. Asking twice must still
    // leave a single line in the log.
    EXPECT_EQ(Sprite::create("img/a.png")->size(), (Size{120, 80}));
    EXPECT_GT(Sprite::create("img/a.png")->picture()->texture->pixels().at(0, 0)[3], 0);
    ASSERT_EQ(log.size(), 1u);
    EXPECT_NE(log[0].find("img/a.png"), std::string::npos);
}

TEST_F(PicturesTest, ABrokenOneIsReplacedToo) {
    draw("cut.png", 30, 20);
    // The first 40 bytes of a PNG hold the signature (8) and the whole header chunk (25), so the
    // size survives while the pixels are lost.
    std::filesystem::resize_file(folder.path / "cut.png", 40);  // its head says how large it would be
    folder.write("text.png", "no picture");
    const auto cut = Pictures::get("cut.png"), text = Pictures::get("text.png");
    EXPECT_EQ(cut->size, (Size{30, 20}));
    EXPECT_EQ(cut->texture->pixels().width, 30);
    EXPECT_GT(text->size.width, 0);
    EXPECT_EQ(log.size(), 2u);
    // Unlike get, decode makes no replacement.
    EXPECT_EQ(Pictures::decode("<html>", "avatar"), nullptr);
}

TEST_F(PicturesTest, WhatClaimsMoreThanMemoryHoldsIsRefusedUnread) {
    // The length is given because the bytes contain zeros. Width and height are the last two
    // big-endian numbers: 0xffff = 65535 and 0x0102 = 258.
    const std::string png("\x89PNG\r\n\x1a\n\0\0\0\rIHDR\0\0\xff\xff\0\0\x01\x02", 24);
    // A segment of length 4, which counts its own two length bytes, then a frame header. JPEG puts
    // the height first, so fffe 0102 means 258 wide and 65534 high.
    const std::string jpeg("\xff\xd8\xff\xe0\0\x04..\xff\xc0\0\x11\x08\xff\xfe\x01\x02\x03", 19);
    EXPECT_EQ(Pixels::sizeOf(png), std::pair(65535, 258));
    EXPECT_EQ(Pixels::sizeOf(jpeg), std::pair(258, 65534));
    // Ends within the frame header, before the size.
    EXPECT_EQ(Pixels::sizeOf(jpeg.substr(0, 12)), std::nullopt);
    EXPECT_EQ(Pixels::sizeOf("\xff\xd8\xff\xff" + jpeg.substr(8)), std::pair(258, 65534)) << "a fill byte";
    // Decoders skip what is no segment, and find another size behind it.
    for (const std::string& start : {"\0\0\0\6...."s, "\xff\xd0\0\6...."s})
        EXPECT_EQ(Pixels::sizeOf("\xff\xd8" + start + jpeg.substr(8)), std::nullopt);
    EXPECT_EQ(Pictures::decode(png, "avatar"), nullptr);
    std::string drawing = "\xff\xd8\xff\xe0\1\1<svg width='9' height='9'><rect width='9' height='9'/></svg>";
    // The segment length 0x101 counts from byte 4, so the segment ends at 4 + 257 = 261, exactly
    // where the frame header is appended. That header tells a harmless 257 by 257, but what lies
    // in the segment is an SVG drawing.
    drawing.resize(4 + 0x101);
    EXPECT_EQ(Pictures::decode(drawing + "\xff\xc0\x11\x11\x08\1\1\1\1", "avatar"), nullptr);

    const std::string gif("GIF89a\1\0\1\0\x80\0\0......,\0\0\0\0\1\0\1\0\0\2\2\x44\1\0;", 35);
    EXPECT_TRUE(Pixels::decode(gif)) << "pages may hold them";
    EXPECT_EQ(Pictures::decode(gif, "avatar"), nullptr) << "it tells its size too late";
}

TEST_F(PicturesTest, ManyCanBeReadAheadInOtherThreads) {
    for (int i = 0; i < 12; ++i) {
        draw(std::to_string(i) + ".png", 50 + i, 20);
        Pictures::preload(std::to_string(i) + ".png");
    }
    // Each picture has a width of its own, 50 to 61, so one delivered under another's name would
    // be noticed.
    for (int i = 0; i < 12; ++i)
        EXPECT_EQ(Pictures::get(std::to_string(i) + ".png")->texture->pixels().width, 50 + i);
    EXPECT_TRUE(log.empty());
}

TEST_F(PicturesTest, ASheetGivesFramesWithTheirMarginsAndTurnsThemBack) {
    draw("sheet.png", 64, 64);
    sheet("sheet.plist",
          "<key>trimmed</key><dict><key>frame</key><string>{{2,4},{20,10}}</string>"
          "<key>offset</key><string>{-5,3}</string><key>sourceSize</key><string>{40,30}</string></dict>"
          "<key>turned</key><dict><key>frame</key><string>{{30,0},{20,10}}</string><key>rotated</key><true/>"
          "<key>offset</key><string>{0,0}</string><key>sourceSize</key><string>{20,10}</string></dict>");
    ASSERT_TRUE(Pictures::loadSheet("sheet.plist"));
    const auto trimmed = Pictures::frame("trimmed"), turned = Pictures::frame("turned");
    EXPECT_EQ(trimmed->size, (Size{40, 30}));
    // The sheet gives the offset between the centres, the picture keeps the margin at the lower
    // left: (40 - 20) / 2 - 5 = 5 and (30 - 10) / 2 + 3 = 13.
    EXPECT_EQ(trimmed->offset, (Vec2{5, 13}));
    EXPECT_EQ(turned->size, (Size{20, 10}));
    // A turned frame is listed with its upright size, 20 by 10, but covers 10 by 20 in the sheet.
    EXPECT_EQ(turned->part, (Rect{30, 0, 10, 20}));
    // A part of a part: 5 from the left and 2 from above of what lies turned clockwise.
    EXPECT_EQ(Pictures::part(turned, {5, 2, 4, 3})->part, (Rect{35, 5, 3, 4}));
}

TEST_F(PicturesTest, ASheetWithAFrameOutsideItsPictureIsRefusedWhole) {
    draw("sheet.png", 64, 64);
    sheet("sheet.plist",
          "<key>good</key><dict><key>frame</key><string>{{0,0},{20,10}}</string></dict>"
          "<key>bad</key><dict><key>frame</key><string>{{60,0},{20,10}}</string></dict>");
    EXPECT_FALSE(Pictures::loadSheet("sheet.plist"));
    EXPECT_FALSE(Pictures::loadSheet("none.plist"));
    // The bad frame would reach to 60 + 20 = 80 in a picture 64 wide, and the good one beside it
    // must not stay behind either.
    EXPECT_FALSE(Pictures::hasFrame("good"));
    EXPECT_GT(Sprite::fromFrame("good")->size().width, 0);
}

TEST_F(PicturesTest, ANewPictureBringsItsSizeButA9SliceKeepsItsBox) {
    draw("small.png", 10, 10);
    draw("large.png", 30, 20);
    const auto sprite = Sprite::create("small.png");
    sprite->setScale(2);
    sprite->setPicture("large.png");
    EXPECT_EQ(sprite->size(), (Size{30, 20}));
    EXPECT_EQ(sprite->scale(), 2);
    const auto slice = NineSlice::create("small.png", {200, 100});
    slice->setPicture("large.png");
    EXPECT_EQ(slice->size(), (Size{200, 100}));
}

}  // namespace
