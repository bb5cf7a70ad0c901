#pragma once

#include <functional>
#include <memory>
#include <utility>
#include <vector>

#include "engine/widgets/TableView.h"

// A list that is replaced as a whole by each answer. A row is only built when it comes into sight, so the
// length of the answer doesn't count.
//     list->show(winners, [](Node& row, const Winner& winner, int index) { addLabel(row, winner.name, …); });
class RowList : public TableView {
public:
    static std::shared_ptr<RowList> create(Size view, float rowHeight) {
        return make<RowList>(view, rowHeight);
    }
    void init(Size view, float rowHeight);

    // From the top. The list keeps the records for as long as it shows them.
    template <class Record, class Fill>
    void show(std::vector<Record> records, Fill fill) {
        const int count = static_cast<int>(records.size());
        showRows(count, [records = std::move(records), fill = std::move(fill)](Node& row, int index) {
            fill(row, records[index], index);
        });
    }

protected:
    virtual void showRows(int count, std::function<void(Node& row, int index)> fill);

private:
    Size rowSize_;
};
