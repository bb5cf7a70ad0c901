#pragma once

#include <functional>
#include <map>
#include <memory>
#include <set>
#include <vector>

#include "gui/dummy/Layout.h"
#include "gui/table/cards/Deal.h"
#include "gui/table/cards/DrawPile.h"
#include "gui/table/cards/HandRow.h"
#include "rules/DummyHand.h"

// The cards on a Dummy table. They follow the record of the hand, and know of no move: whatever lies
// elsewhere in the record than on the screen goes there. Only the order of the own cards is the screen's.
class DummyCards : public Node {
public:
    static constexpr double flight = 0.2;  // s

    void init(const DummyLayout& layout);
    static CardPtr newCard(int code);  // with a star, if its code says so

    // --- A hand.
    void clear();
    // For players at these places, of whom the own one is `own`, or nobody.
    void begin(const std::vector<int>& places, int own);
    double deal(const rules::DummyHand& hand);  // returns the seconds until all lie
    void follow(const rules::DummyHand& hand, double seconds = flight);
    void showDraw(int who);
    void noteStars(const rules::Codes& codes);  // as a message has them: a marked card keeps its star

    // --- What the player touches.
    HandRow& hand() const { return *hand_; }
    HandRow& discards() const { return *discards_; }
    std::function<bool(const rules::Codes& meld)> meldTouched;  // true: it has taken the touch
    void offerStock(bool offered);
    // All other cards are grey.
    void light(const std::function<bool(int code)>& inRows,
               const std::function<bool(const rules::Codes& meld)>& melds);
    void tint(int code, Color color) { tints_[code] = color; }  // of a card in a meld

private:
    struct Side {
        int place;
        std::vector<rules::Codes> melds = {};  // as they are shown
        std::shared_ptr<Node> heap = {}, alert = {};
        std::shared_ptr<Label> count = {};
    };

    CardPtr cardOf(int code);
    void enter(int code, const CardPlace& from, double seconds);
    void layMelds(Side& side, const std::vector<rules::Codes>& melds, double seconds);
    void showHeld(const Side& side, int cards);
    CardPtr addBack(Vec2 at, int z);
    bool touchMeld(Vec2 point);

    DummyLayout layout_;
    std::shared_ptr<Node> melds_, backs_;
    std::shared_ptr<HandRow> hand_, discards_;
    std::shared_ptr<DrawPile> stock_;
    std::shared_ptr<BobbingArrow> arrow_;

    std::vector<Side> sides_;
    int own_ = rules::DummyHand::nobody;
    std::map<int, CardPtr> cards_;  // all that were seen in this hand, by code
    std::set<int> marked_;
    std::map<int, Color> tints_;
};
