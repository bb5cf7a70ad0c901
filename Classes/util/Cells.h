#pragma once

#include <memory>
#include <utility>

#include "engine/widgets/TableView.h"

// For a table whose cells are all of one class: one that has left the view, or else make<Cell>(arguments…).
//     const auto row = spareOrNew<LetterRow>(*this);
//     row->show(letters_[index]);
template <class Cell, class... Arguments>
std::shared_ptr<Cell> spareOrNew(TableView& table, Arguments&&... arguments) {
    if (const auto spare = table.spareCell()) return std::static_pointer_cast<Cell>(spare);
    return make<Cell>(std::forward<Arguments>(arguments)...);
}
