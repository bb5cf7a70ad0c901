#pragma once

class Node;

// How boards come and go and how things call for attention, alike on every screen.

// Springs open to its full size.
void popIn(Node& box, float from = 0.5f, float top = 1.1f);
// Swells, shrinks and is gone; what it stands on stays.
void popOut(Node& box);

// Both grow from and come back to the scale that the layout gave the node: what another pulse is doing to it
// just now must not stay.
void pulse(Node& node, float rest, float by);   // once, when something happened there
void beckon(Node& node, float rest, float by);  // until calm(): a button that wants to be pressed
void calm(Node& node, float rest);
