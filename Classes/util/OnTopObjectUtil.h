#pragma once

#include "engine/scene/NineSlice.h"

// What stands above the screens until it is closed: they can neither be touched nor hear the back key.
//     init():  OnTopObjectUtil::init(); dim(120); openBoard(board);
class OnTopObjectUtil : public Layer {
public:
    static std::shared_ptr<OnTopObjectUtil> create() { return make<OnTopObjectUtil>(); }
    void init();
    void closeBoard();  // and all the rest when it has gone

protected:
    void dim(int opacity, double seconds = 0);         // what lies behind it
    std::shared_ptr<NineSlice> plainBoard(Size size);  // there at once, closed by the back key
    void openBoard(const std::shared_ptr<Node>& board, float from = 0.3f, float top = 1.1f);  // in the middle

private:
    std::weak_ptr<Node> board_;
};
