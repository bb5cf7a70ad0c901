/*
 * Times the making of a thousand captioned plates and their adding to a list view that is already
 * on the stage. The list is emptied again between rounds, so each one starts with no rows.
 */
#include <benchmark/benchmark.h>

#include "engine/scene/NineSlice.h"
#include "engine/widgets/ListView.h"
#include "support/TestStage.h"
#include "util/LabelUtil.h"

namespace {

// A leaderboard's worth of rows, each a plate with a name, made and laid out.
void ListOfAThousandRows(benchmark::State& state) {
    TestStage stage;
    const auto list = ListView::create({1100, 400});
    stage.scene()->add(list);
    for (auto _ : state) {
        std::vector<std::shared_ptr<Node>> rows;
        for (int i = 0; i < 1'000; ++i) {
            rows.push_back(NineSlice::create("img/edit_box.png", {1100, 80}));
            addCaption(*rows.back(), "player " + std::to_string(i));
        }
        list->addRows(rows);

        // Taking the rows out and letting go of the last references held here happens off the
        // clock, so that clearing up doesn't count as building.
        state.PauseTiming();
        list->removeRows();
        rows.clear();
        stage.step(0);
        state.ResumeTiming();
    }
}
BENCHMARK(ListOfAThousandRows)->Unit(benchmark::kMillisecond);

}  // namespace
