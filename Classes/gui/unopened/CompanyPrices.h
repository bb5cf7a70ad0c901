#pragma once

#include <string>
#include <vector>

#include "engine/drawing/Picture.h"
#include "engine/widgets/ListView.h"
#include "util/Layout.h"

// The price rows of one company at a time. A Company has its name in `op` and its offers in `items`.
template <class Company>
class CompanyPrices : public Node {
public:
    // By its place in the operator's list, from 1; no rows when there is none.
    void refreshScrollWithType(int type) {
        std::vector<std::shared_ptr<Node>> rows;
        if (type >= 1 && type <= std::ssize(*companies_))
            for (const auto& item : (*companies_)[static_cast<std::size_t>(type - 1)].items)
                rows.push_back(rowFor(item, rows.size()));
        list_->removeRows();
        list_->addRows(rows);
    }

protected:
    // The last company of that name is shown.
    void init(const std::vector<Company>& companies, const std::string& name, float rowsInSight) {
        companies_ = &companies;
        const auto [width, height] = Pictures::get("img/napthe/bg2.png")->size;
        setSize({across(0.88f * width) + 0.1f * width, (height + 0.1f) * rowsInSight});
        list_ = put(*this, ListView::create(size()), {});
        std::size_t type = companies.size();
        while (type > 0 && companies[type - 1].op != name) --type;
        refreshScrollWithType(static_cast<int>(type));
    }

    using Item = typename decltype(Company::items)::value_type;
    virtual std::shared_ptr<Node> rowFor(const Item& item, std::size_t index) = 0;

private:
    const std::vector<Company>* companies_ = nullptr;
    std::shared_ptr<ListView> list_;
};
