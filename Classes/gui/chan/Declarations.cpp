/*
 * Builds a board of buttons, one for each declaration that cannot be doubled, and keeps the list
 * of what is chosen. A press toggles its declaration and passes the whole choice on as text; take
 * hands out the list and empties it. init has to come before open and take, since both call
 * changed_.
 */
#include "gui/chan/Declarations.h"

#include <utility>

#include "util/ButtonUtil.h"
#include "util/ConfigLoader.h"
#include "util/LabelUtil.h"
#include "util/Layout.h"

namespace {

// By the server's numbers, from 1 on.
constexpr const char* keys[rules::chan::declarations]{"u_xuong",
                                                      "u_thong",
                                                      "u_chi",
                                                      "u_thien_u",
                                                      "u_dia_u",
                                                      "u_co_chiu",
                                                      "u_chiu_u",
                                                      "u_co_bon",
                                                      "u_bon_u",
                                                      "u_thien_khai",
                                                      "u_bach_thu",
                                                      "u_bach_thu_chi",
                                                      "u_thap_thanh",
                                                      "u_bach_dinh",
                                                      "u_tam_do",
                                                      "u_kinh_tu_chi",
                                                      "u_leo",
                                                      "u_doi_leo",
                                                      "u_tom",
                                                      "u_doi_tom",
                                                      "u_hoa_roi_cua_phat",
                                                      "u_nha_lau_xe_hoi",
                                                      "u_ca_loi_san_dinh",
                                                      "u_ngu_ong_bat_ca"};

constexpr int narrowButtons = 18;  // they stand two in a row; the long names that follow have one each
constexpr int rows = 13;
constexpr float rowsApart = 42, columnsApart = 6;

// Takes 1 up to rules::chan::declarations; the table itself begins at 0.
std::string nameOf(int declaration) {
    return CFS(keys[declaration - 1]);
}

}  // namespace

void Declarations::init(std::function<void(const std::string&)> changed) {
    changed_ = std::move(changed);
    const Size window = Stage::current().size();
    const auto board =
        put(*this, Sprite::create("img/btnChan/chan_0015_board1_1.png"), {0, window.height / 2});
    board->onTouch({});
    board->setAnchor(0, .5f);
    board->setScale(0.3f * window.width / board->size().width - 0.1f,
                    window.height / board->size().height - 0.1f);

    // Counts the buttons made, not the declarations, so the ones left out leave no holes.
    // mayDouble counts from 0, hence the - 1. The buttons hang beside the board, not in it, and
    // therefore need its size after scaling.
    int index = 0;
    for (int declaration = 1; declaration <= rules::chan::declarations; ++declaration)
        if (!rules::chan::mayDouble(declaration - 1))
            addButton(declaration, index++, board->boundingBox().size());
    setVisible(false);
}

void Declarations::addButton(int declaration, int index, Size board) {
    const bool narrow = index < narrowButtons;
    const float column = 0.4f * board.width;
    // Even indices go left, odd ones right. On a board 500 wide a column has 200, so the middles
    // lie 103 to either side.
    const float aside = !narrow ? 0 : (index % 2 == 0 ? -1.f : 1.f) * (column + columnsApart) / 2;
    // The 18 narrow buttons fill rows 0 to 8. Index 18 then gets 18 - 9 = row 9, and each one
    // after it a row of its own.
    const int row = narrow ? index / 2 : index - narrowButtons / 2;

    const auto button =
        ButtonUtil::createButtonWithImage("img/btnChan/chan_0008_btn1_2.png", [this, declaration] {
            // Toggled first, so that the text already contains the change.
            rules::chan::toggle(chosen_, declaration);
            changed_(text());
        });
    // A wide button covers both columns and the gap between them, 406 on that board.
    button->setStretched({narrow ? column : 2 * column + columnsApart, 0.85f * board.height / rows});
    addCaption(*button, nameOf(declaration), 0.85f, "fonts/font.fnt")->setColor(Color::yellow);
    put(*this, button,
        {board.width / 2 + aside, 0.83f * Stage::current().size().height - rowsApart * float(row)});
}

void Declarations::open() {
    // Called for its effect: the old choice is dropped, and the listener hears of an empty one.
    take();
    setVisible(true);
}

rules::chan::Declared Declarations::take() {
    changed_("");
    // Returns the choice and leaves an empty one, so it cannot be declared twice.
    return std::exchange(chosen_, {});
}

std::string Declarations::text() const {
    std::string text;
    // In the order of chosen_, with a space after every name, the last one too.
    for (const int declaration : chosen_) text += nameOf(declaration) + ' ';
    return text;
}
