/*
 * Scrolls, taps and refills list and table views on a TestStage, and checks offsets, places and
 * the order of callbacks. ListsTest builds a list of ten rows whose buttons and selection write to
 * one log; TablesTest adds a table that asks callbacks for its cells and takes used ones back
 * through spareCell. Offsets grow as the content moves up or right, so a vertical list shows its
 * top at lowestOffset and its end at 0. Time passes only when a test steps or runs the stage, so a
 * throw or an animated scroll has to be run before its result is read.
 */
#include <gtest/gtest.h>

#include "engine/widgets/Button.h"
#include "engine/widgets/ListView.h"
#include "engine/widgets/TableView.h"
#include "support/TestStage.h"

namespace {

struct ListsTest : testing::Test {
    TestStage stage;
    std::string log;

    // A row without a name gets no button. With one, the button covers the left 100 of the 300, so
    // a test can touch it or the bare row beside it.
    std::shared_ptr<Node> row(float height, const std::string& name = {}) {
        const auto row = Node::create();
        row->setSize({300, height});
        if (!name.empty()) {
            const auto button = Button::create("img/button/btn1.png");
            button->setStretched({100, 30});
            button->setName("button");
            button->setPosition(50, height / 2);
            button->onClick([this, name] { log += name + " "; });
            row->add(button);
        }
        return row;
    }
    // Ten rows of 50 with a button each, in a view of 300 × 200 at (100, 100).
    std::shared_ptr<ListView> list() {
        const auto list = ListView::create({300, 200});
        list->setPosition(100, 100);
        for (char name = 'a'; name <= 'j'; ++name) list->addRow(row(50, std::string{name}));
        list->onSelect([this](int index) { log += std::to_string(index) + " "; });
        stage.scene()->add(list);
        return list;
    }
};

TEST_F(ListsTest, ATouchOnARowsButtonIsOneOnTheRowTooAndADragIsNeither) {
    const auto list = this->list();
    // The view ends at y = 300, so row 0 lies between 250 and 300 and row 1 between 200 and 250.
    // The button writes its letter before the list writes the index.
    stage.touch({150, 275});
    stage.touch({350, 225});  // beside the button
    EXPECT_EQ(log, "a 0 1 ");

    log.clear();
    stage.drag({150, 125}, {150, 175});
    EXPECT_EQ(log, "");
    EXPECT_GT(list->offset().y, list->lowestOffset().y);

    // What has scrolled out of the view is out of reach, also where it lies above or below.
    stage.run(2);
    // The content is now two rows higher: c stands at the top of the view, and b lies between 300
    // and 350, just above it. The touch at 325 would hit b if the view did not bound what can be
    // reached.
    list->setOffset({0, list->lowestOffset().y + 100});
    stage.touch({150, 325});
    EXPECT_EQ(log, "");
    stage.touch({150, 275});
    EXPECT_EQ(log, "c 2 ");

    log.clear();
    list->setTouchable(false);
    stage.touch({150, 275});
    EXPECT_EQ(log, "");
}

TEST_F(ListsTest, AButtonMayKeepItsTapToItself) {
    const auto list = this->list();
    // Called from within the click, this drops the selection that would follow for the same tap.
    // The next touch beside the button selects as usual.
    list->rows()[0]->child<Button>("button")->onClick([&] { list->forgetTap(); });
    stage.touch({150, 275});
    EXPECT_EQ(log, "");
    stage.touch({350, 275});
    EXPECT_EQ(log, "0 ");
}

TEST_F(ListsTest, AMarginStaysWhenTheListIsTouched) {
    const auto list = this->list();
    list->setMargin(20);
    const auto strip = TableView::create({300, 100}, Scroll::Horizontal);
    strip->setSource({.cellSize =
                          [] {
                              return Size{100, 100};
                          },
                      .count = [] { return 9; },
                      .cell = [](int) { return TableCell::create(); }});
    strip->setMargin(150);
    strip->setPosition(500, 100);
    stage.scene()->add(strip);
    strip->reload();
    stage.touch({350, 290});  // no row there
    stage.touch({700, 150});
    stage.run(1);
    EXPECT_EQ(log, "");
    // The upper edge of the first row is at 100 + 200 - 20 = 280, so the touch at 290 fell into
    // the margin.
    EXPECT_EQ(list->rows().front()->toScene({0, 50}).y, 280);
    // The strip begins at 500 and its margin is 150, so cell 0 starts at 650. The view ends at
    // 800, which leaves room for cell 0 and half of cell 1.
    EXPECT_EQ(strip->cell(0)->toScene({}).x, 650);
    EXPECT_EQ(strip->cells().size(), 2u);

    list->scrollToEnd(0.1);
    strip->scrollToEnd(0.1);
    stage.run(1);
    // At the end the margin lies on the other side: the last row stands 20 above the lower edge at
    // 100, and the last cell ends at 800 - 150 = 650.
    EXPECT_EQ(list->rows().back()->toScene({}).y, 120);
    EXPECT_EQ(strip->cell(8)->toScene({100, 0}).x, 650);
    EXPECT_TRUE(strip->cell(7));
}

TEST_F(ListsTest, AButtonMayEmptyItsList) {
    const auto list = this->list();
    const auto last = row(50);
    const auto button = Button::create("img/button/btn1.png");
    // The click destroys the row under the finger while the tap is still being handled. Afterwards
    // the list must not report a row that is gone, hence the empty log.
    button->onClick([&] { list->removeRows(); });
    last->add(button);
    list->removeRows();
    list->addRow(last);
    // The button was given no position, so its middle is at the row's corner, (100, 250) on the
    // stage, and this point is just inside it.
    stage.touch({105, 255});
    EXPECT_TRUE(list->rows().empty());
    EXPECT_EQ(log, "");
}

TEST_F(ListsTest, AThrownListRollsOnAndIsNeverLeftBeyondItsEnds) {
    const auto list = this->list();
    const float top = list->lowestOffset().y;
    stage.drag({150, 125}, {150, 225});
    const float thrown = list->offset().y;
    EXPECT_GT(thrown, top + 50);
    stage.run(0.2);
    EXPECT_GT(list->offset().y, thrown + 10);
    for (const auto& row : list->rows()) {
        const auto button = row->child("button");
        // The list is still rolling, so the button is looked up where it stands now, and those
        // outside the view are passed over since they can't be touched.
        if (!list->contains(button->toScene(button->size().middle()))) continue;
        stage.touch(button);  // stops it, and chooses nothing
        break;
    }
    const float stopped = list->offset().y;
    stage.run(1);
    EXPECT_EQ(list->offset().y, stopped);
    EXPECT_EQ(log, "");

    // Both drags go far past the 300 that the list can scroll. It may overshoot while held, but
    // has to come to rest exactly on the end. The downward drag comes last and leaves the list at
    // its top, where the wheel check below starts.
    for (const float to : {700.f, -500.f}) {
        stage.drag({150, 150}, {150, to});
        EXPECT_TRUE(list->offset().y > list->highestOffset().y || list->offset().y < top);
        stage.run(3);
        EXPECT_EQ(list->offset().y, to > 0 ? list->highestOffset().y : top);
    }

    stage.input().wheel({150, 150}, {0, -1});
    EXPECT_GT(list->offset().y, top);
    const auto shade = Layer::create();
    // Even an empty listener makes the layer something that lies in front, and that holds back the
    // wheel as well as touches.
    shade->onTouch({});
    stage.scene()->add(shade);
    const float before = list->offset().y;
    stage.input().wheel({150, 150}, {0, -1});  // under a dialog
    EXPECT_EQ(list->offset().y, before);
}

TEST_F(ListsTest, AListGrowsAtItsEndAndScrollsThere) {
    const auto list = ListView::create({300, 200});
    stage.scene()->add(list);
    list->addRow(row(50));
    // One row is shorter than the view and hangs from its upper edge: 200 - 50 = 150. Adding more
    // rows must not move it.
    EXPECT_EQ(list->container()->toScene(list->rows()[0]->position()), (Vec2{0, 150}));  // at the top
    for (int i = 0; i < 9; ++i) list->addRow(row(50));
    EXPECT_EQ(list->container()->toScene(list->rows()[0]->position()), (Vec2{0, 150}));
    list->scrollToEnd(0.5);
    stage.run(0.5);
    EXPECT_EQ(list->offset(), (Vec2{0, 0}));

    const auto across = ListView::create({300, 100}, Scroll::Horizontal);
    across->setGap(10);
    for (int i = 0; i < 3; ++i) {
        const auto sprite = Sprite::create("img/button/btn1.png");  // placed by its middle
        sprite->setScale(2);
        across->addRow(sprite);
    }
    const float width = across->rows()[0]->boundingBox().width;
    // Sprites stand by their middle and this one is doubled, so the list has to lay out by the
    // bounding box. The third starts after two widths and two gaps.
    EXPECT_EQ(across->rows()[2]->boundingBox().x, 2 * (width + 10));
    EXPECT_EQ(across->lowestOffset().x, 300 - (3 * width + 20));
}

// --- Tables: thirty cells of 100 × 100.

struct TablesTest : ListsTest {
    std::shared_ptr<TableView> table;
    // The table's source reads this anew, so a test changes the number of cells by setting it and
    // calling reload.
    int count = 30;
    int made = 0;

    void create(Size view, Scroll way) {
        table = TableView::create(view, way);
        table->setSource({[] {
                              return Size{100, 100};
                          },
                          [this] { return count; },
                          [this](int) {
                              // Cells that have left the view are offered here first. Only when
                              // there is none is a new one made and counted, which lets a test see
                              // whether cells are reused.
                              if (auto cell = table->spareCell()) return cell;
                              ++made;
                              return TableCell::create();
                          }});
        table->setListener(
            {.touched = [this](TableCell& cell) { log += "touch" + std::to_string(cell.index()); },
             .highlighted = [this](TableCell&) { log += '+'; },
             .unhighlighted = [this](TableCell&) { log += '-'; }});
        stage.scene()->add(table);
    }
    // Gives the first and last index that exist, such as "26-29", or an empty string. A gap
    // between the two would not show.
    std::string shown() const {
        const auto& cells = table->cells();
        return cells.empty()
                   ? ""
                   : std::to_string(cells.begin()->first) + "-" + std::to_string(cells.rbegin()->first);
    }
};

TEST_F(TablesTest, OnlyCellsInSightExistAndTheyAreUsedAgain) {
    create({300, 400}, Scroll::Vertical);
    table->reload();
    EXPECT_EQ(shown(), "26-29");  // opens at the top, where the last one is
    EXPECT_EQ(table->cellPosition(29), (Vec2{0, 2900}));
    // 26 steps of 100 lead from offset -2600 to 0, with a frame after each so that cells can leave
    // and be used again. Four fit the view and one more may be needed in passing, hence at most 5.
    for (int i = 0; i < 26; ++i) {
        table->setOffset(table->offset() + Vec2{0, 100});
        stage.step(0.1);
    }
    EXPECT_EQ(shown(), "0-3");
    EXPECT_LE(made, 5);

    table->setTopDown(true);
    table->reload();
    // The offset is still 0, the lower end, and counting from the top it is now the last cells
    // that stand there.
    EXPECT_EQ(shown(), "26-29");
    count = 2;
    table->reload();
    EXPECT_EQ(shown(), "0-1");
    EXPECT_EQ(table->container()->toScene(table->cell(0)->position()), (Vec2{0, 300}));
    count = 0;
    table->reload();
    EXPECT_EQ(shown(), "");
}

TEST_F(TablesTest, AListenerMayPutAnotherInItsPlace) {
    create({300, 400}, Scroll::Vertical);
    table->reload();
    table->setListener(
        {.touched = [this, said = std::string("a long text that lives on the heap")](TableCell&) {
            table->setListener({});
            log += said.front();
        }});
    stage.touch({50, 50});
    stage.touch({50, 50});
    EXPECT_EQ(log, "a");
}

TEST_F(TablesTest, SeveralStandSideBySide) {
    create({600, 400}, Scroll::Horizontal);
    // With 0 lines the table fits as many as the height allows: 400 / 100 = 4 in a column, so
    // thirty cells need 8 columns, 800 wide. Cell 29 = 7 × 4 + 1 is the second from the top in the
    // last column.
    table->setLines(0);
    table->setTopDown(true);
    table->reload();
    EXPECT_EQ(table->container()->size(), (Size{800, 400}));
    const std::pair<int, Vec2> places[] = {{0, {0, 300}}, {3, {0, 0}}, {4, {100, 300}}, {29, {700, 200}}};
    for (const auto& [index, place] : places) EXPECT_EQ(table->cellPosition(index), place) << index;
    table->setOffset({-150, 0});
    // The view shows x 150 to 750 of the content. Column 0 is out of sight; columns 1 and 7 are
    // cut but still count.
    EXPECT_EQ(shown(), "4-29");
    table->reload();
    EXPECT_EQ(table->offset(), (Vec2{-150, 0}));
}

TEST_F(TablesTest, ATapMayStrayAsFarAsItIsAllowedTo) {
    create({600, 400}, Scroll::Horizontal);
    table->setLines(0);
    table->setTopDown(true);
    table->reload();
    stage.touch({150, 250});
    EXPECT_EQ(log, "+-touch5");

    // The finger starts in the middle of cell 5. Along the way of scrolling 9 is still a tap and
    // 11 is not; across it, 39 is and 41 is not, although both ends are inside the cell.
    const std::pair<Vec2, const char*> slips[]{{{159, 250}, "+-touch5"},
                                               {{150, 289}, "+-touch5"},
                                               {{150, 291}, "+-"},
                                               {{161, 250}, "+-"},
                                               {{100, 250}, "+-"}};
    for (const auto& [to, told] : slips) {
        log.clear();
        stage.drag({150, 250}, to);
        EXPECT_EQ(log, told) << to.x << ", " << to.y;
        // A slip may have scrolled the table. It has to settle and go back, or the next case would
        // start on another cell.
        stage.run(2);
        table->setOffset({0, 0});
    }

    log.clear();
    table->setTapReach(90);
    stage.drag({150, 250}, {70, 250});
    EXPECT_EQ(log, "+-touch5");
    // With the longer reach a tap counts even though the table has scrolled along with the finger.
    // A drag of 95 is past the 90 and only scrolls.
    EXPECT_LT(table->offset().x, -50);
    stage.run(2);

    log.clear();
    stage.drag({150, 250}, {55, 250});
    EXPECT_EQ(log, "+-");
}

}  // namespace
