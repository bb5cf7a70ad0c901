#pragma once

class Node;

// What later screens take by name, loaded while the first one is shown: the animations "*e1" to "*e12"
// (emoticons) and "xocdia_win", the frames of the network sign, and the pages of the skeletons, which come in
// batches, timed by the node.
void preloadResources(Node& timer);
