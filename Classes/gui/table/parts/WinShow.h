#pragma once

#include <memory>

class Node;

// The figures of a result. Each plays in the node that it is given, and goes by itself within five seconds.
namespace WinShow {

// The player's own, in the middle of a layer that lies on the window.
void won(Node& layer, int z = 0);
void lost(Node& layer, int z = 0);
void rainOfCoins(Node& layer, int z = 0);

std::shared_ptr<Node> overSeat(Node& seatView);  // somebody else has won

}  // namespace WinShow
