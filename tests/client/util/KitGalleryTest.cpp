/*
 * Draws the dialogs, notices and widgets one after another, once per language, and fails if a text
 * sticks out of its plate or of the window. Each piece goes through picture(), which sets it on a
 * background, lets time pass, checks the texts, adds the view to the sheet and clears the stage
 * for the next. One plain test makes sure that the check for unreadable texts notices faults at
 * all.
 */
#include <gtest/gtest.h>

#include <sstream>

#include "engine/base/Files.h"
#include "places/Places.h"
#include "support/Gallery.h"
#include "support/TestClient.h"
#include "util/Backgrounds.h"
#include "util/ButtonUtil.h"
#include "util/FloatingText.h"
#include "util/ImageUrlLoaderUtil.h"
#include "util/LabelUtil.h"
#include "util/LoadingBarUtil.h"
#include "util/MultiRowTableViewUtil.h"
#include "util/NumberLabelUtil.h"
#include "util/StringUtil.h"

namespace {

// Builds the message the client reads its texts from: the first column of the table gives the key,
// the third the text. Lines with fewer than three columns are skipped.
std::string textsInEnglish() {
    json::Object table;
    std::istringstream file(Files::load(places::source() / "assets/texts.tsv").value());
    for (std::string line; std::getline(file, line);) {
        const auto parts = StringUtil::split(line, '\t');
        if (parts.size() < 3) continue;
        std::string text = parts[2];
        // Turns a backslash followed by n, as written in the table, into a real line break. Each
        // replacement makes the text one character shorter, so the loop ends.
        for (std::size_t at; (at = text.find("\\n")) != std::string::npos;) text.replace(at, 2, "\n");
        table.add(parts[0], text);
    }
    return json::Object{{"ConfigClient", table}}.text();
}

// Every piece of the kit in each of its states, on one sheet.
struct KitGallery : testing::TestWithParam<std::string> {
    TestClient client;
    // Refers into client, which must therefore stay declared above it.
    TestStage& stage = client.stage;
    Gallery sheet{4};

    void SetUp() override {
        // Has to happen before any piece is made, since the pieces look their texts up through
        // CFS. Any other language keeps the texts the client starts with.
        if (GetParam() == "en") client.texts.read(textsInEnglish());
        client.config.gamenotification = true;
        client.game.screenState = GameManager::Hall;
    }

    // Shows a piece over the usual background, as it looks after some time, and clears the stage.
    template <class Piece>
    void picture(Piece piece, double seconds = 1) {
        // Added before the piece, so that it lies beneath it.
        const auto background = NodeBackground::create();
        background->setPosition(640, 360);
        stage.scene()->add(background);
        piece();
        // A dialog opens only in the frame after it was asked for, so this one comes before the
        // clock runs.
        stage.step(0);
        stage.run(seconds);
        EXPECT_EQ(unreadable(stage), "");
        sheet.add(stage.picture(0.5f));
        // Without this the next piece would be drawn and checked together with the last one.
        stage.scene()->removeAll();
        stage.step(0);
    }
    template <class T>
    std::shared_ptr<T> put(std::shared_ptr<T> node, Vec2 at) {
        // Hands the node back, so that a caller can place it and go on changing it.
        node->setPosition(at);
        stage.scene()->add(node);
        return node;
    }

    void dialogs() {
        const auto say = [](const std::string& key) {
            // The text is looked up now and kept by the handler, which runs later inside
            // picture().
            return [text = CFS(key)] { DialogUtil::showMessageDialog(text); };
        };
        picture(say("change_pass_succes"));
        picture(say("err_load_config"));
        picture([] { DialogUtil::showMessageDialog("1\n2\n3\n4\n5\n6\n7\n8"); });
        picture([] { DialogUtil::showReconnectDialog(CFS("connection_error"), {}); });
        picture([] { DialogUtil::showConfirmDialog(CFS("do_u_want_delete"), nullptr, {}); });
        picture([] {
            DialogUtil::showSelectionDialog(CFS("not_enought_money"),
                                            {{CFS("pay_card")}, {CFS("gold_free")}});
        });
        picture([] {
            DialogUtil::showSelectionDialog(CFS("you_sure"),
                                            {{CFS("ok")}, {CFS("another_time")}, {CFS("refuse")}});
        });
        picture([&] {
            DialogUtil::showImageDialog("http://x/event", {CFS("receive")});
            // This frame lets the request for the picture go out before it is answered; the frame
            // in picture() then opens the dialog.
            stage.step(0);
            stage.answer("event", Files::read("img/ombrel_logo.png").value());
        });
    }

    void notices() {
        picture([] { ProgressUtil::show(Wait::Tables); });
        picture([] { SystemPopup::showWithContent(CFS("weak_connection")); });
        picture([] { SystemPopup::showWithContent(CFS("err_network")); });
        picture(
            [] {
                SystemMessage::setData(CFS("connection_error"), false);
                LoadingBarUtil::progressTo(50, 4);
            },
            2);
        picture([] { SystemMessage::setData(CFS("err_network") + " " + CFS("err_connect_server"), true); },
                9);
    }

    void widgets() {
        picture(
            [&] {
                // Moves along as buttons are added: four stand at 120, 310, 500 and 690, and the
                // extra 90 puts the blue one at 880 + 90 = 970.
                Vec2 at{120, 640};
                const auto button = [&](const std::shared_ptr<Button>& button) {
                    addCaption(*button, CFS("ok"));
                    put(button, at);
                    at.x += 190;
                    return button;
                };
                const std::string green = "img/button/btn1.png", blue = "img/button/setting_18.png";
                button(ButtonUtil::createButtonWithImage(green, {}));
                button(ButtonUtil::createButtonWithImage(green, {}))->setEnabled(false);
                button(ButtonUtil::createButton3StateWithImage(green, {}))->setEnabled(false);
                // Kept by name, because it is pressed at the end of this piece and held down while
                // the picture is taken.
                const auto pressed = button(ButtonUtil::createButtonWithImage(green, {}));
                at.x += 90;
                put(UIButtonUtil::create(blue), at);

                put(smallLabel(CFS("err_network")), {640, 540});
                put(LabelUtil::createLabelUtil(CFS("err_network"), 28, Color::yellow, "fonts/UVN Van.TTF"),
                    {640, 490});
                const auto colours = put(QvRichText::create(), {640, 440});
                colours->setFont("fonts/UVN Van.TTF", 30);
                colours->addText(CFS("ok") + " ", Color::white);
                colours->addText(CFS("receive") + " ", Color::yellow);
                colours->addText(CFS("refuse"), Color::green);

                const auto gold = put(NumberLabelUtil::create(1234567, "fonts/normal_40.fnt"), {250, 370});
                gold->setColor(Color::yellow);
                const auto brief = put(NumberLabelUtil::create(1234567, "fonts/normal_40.fnt"), {500, 370});
                // The same number as its neighbour to the left, so the short and the full form can
                // be compared on the sheet.
                brief->setShortForm(true);
                brief->setNewNum(1234567);
                put(WebPicture::create("img/default_avatar.png"), {800, 330});
                const auto tip = put(make<TipUtil>(Size{260, 70}), {1050, 300});
                addCaption(*tip->bubble(), CFS("back"));
                tip->tail()->setVisible(true);

                const auto hint = put(Node::create(), {40, 200});
                // Only what lies within this shape is seen of the running text. Its width of 596
                // is the one the text is made for, and its corner is put at the origin of the
                // node.
                const auto stencil = NineSlice::create("img/edit_box.png", {596, 70});
                stencil->setAnchor(0, 0);
                const auto strip = ClipNode::create(stencil);
                hint->add(strip);
                strip->add(FloatingText::createTextGopY(CFS("text_gopy"), 596));

                // Comes last and is not released here, so the button still looks pressed after the
                // 4 s that follow.
                stage.press(pressed->position());
            },
            4);
        // Ends the press only after the picture, when the stage has been cleared, so that it does
        // not reach into the next piece.
        stage.release({0, 0});

        picture([&] {
            put(BackgroundUtil::create({560, 300}), {320, 360});
            put(BackgroundUtil::create(460, CFS("back"), "fonts/normal_40.fnt"), {930, 360});
        });
        // The height of 440 holds four rows of 110. Forty cells then need ten columns, 2400 wide
        // against a window of 1280, so there is something to scroll. Plates of 230 by 100 in the
        // middle of each cell leave a margin of 5.
        picture([&] {
            const auto grid = MultiRowTableViewUtil::create(
                {.cellSize =
                     [] {
                         return Size{240, 110};
                     },
                 .count = [] { return 40; },
                 .cell =
                     [](int index) {
                         auto cell = TableCell::create();
                         cell->setSize({240, 110});
                         const auto plate = NineSlice::create("img/dialog.png", {230, 100});
                         plate->setPosition(120, 55);
                         addCaption(*plate, std::to_string(index));
                         cell->add(plate);
                         return cell;
                     }},
                {1280, 440});
            put(grid, {0, 140});
            grid->reload();
            // Shifts the cells by 100, so that the sheet also shows columns cut off at the edge.
            grid->setOffset({-100, 0});
        });
    }
};

TEST_P(KitGallery, EveryTextCanBeRead) {
    dialogs();
    notices();
    widgets();
    // The language is part of the name, so the two runs do not overwrite each other's sheet.
    EXPECT_TRUE(sheet.savePng("kit-" + GetParam() + ".png"));
}

TEST(Gallery, NoticesTextsThatStickOut) {
    TestStage stage;
    const auto plate = Sprite::create("img/button/btn1.png");
    plate->setPosition(640, 360);
    const auto text = smallLabel("More than a small button can ever hold");
    text->setPosition(plate->size().middle());
    plate->add(text);
    stage.scene()->add(plate);
    // In the middle of the window the text is only too wide for its plate. With the plate moved to
    // x = 10 it also crosses the edge, and then that alone is reported. A hidden text is not
    // checked.
    EXPECT_EQ(unreadable(stage), "wider than its plate: " + text->text() + "\n");
    plate->setPosition(10, 360);
    EXPECT_EQ(unreadable(stage), "leaves the window: " + text->text() + "\n");
    text->setVisible(false);
    EXPECT_EQ(unreadable(stage), "");
}

// The language also names the test case, in place of a bare index.
INSTANTIATE_TEST_SUITE_P(Languages, KitGallery, testing::Values("vi", "en"),
                         [](const auto& info) { return info.param; });

}  // namespace
