/*
 * A button whose state is kept nowhere but in the visibility of its mark, so what is seen and what
 * selected() answers are the same.
 */
#pragma once

#include <functional>
#include <string>

#include "engine/widgets/Button.h"

// A box with a mark that a touch sets and takes away.
class CheckBox : public Button {
public:
    static std::shared_ptr<CheckBox> create(const std::string& box, const std::string& mark,
                                            const std::string& pressedBox = {}) {
        return make<CheckBox>(box, mark, pressedBox);
    }
    void init(const std::string& box, const std::string& mark, const std::string& pressedBox = {});

    // The mark is made in init; before that neither this nor setSelected may be called.
    bool selected() const { return mark_->visible(); }
    void setSelected(bool selected) { mark_->setVisible(selected); }  // tells nobody
    void onChange(std::function<void(bool selected)> call) { toggled_ = std::move(call); }
    void click() override;

private:
    std::shared_ptr<Sprite> mark_;
    std::function<void(bool)> toggled_;
};
