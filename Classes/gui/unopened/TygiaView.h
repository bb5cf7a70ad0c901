#pragma once

#include "engine/widgets/TableView.h"

// The rates as a sheet of texts. It is higher and wider than its size says.
class TygiaItem : public Node {
public:
    void init();
};

// The operator's page of rates, outside the top-up screen. Nothing opens it.
class TygiaView : public Node {
public:
    void init();

    static TableSource source();  // for who wants the sheet in a table of his: one cell
};
