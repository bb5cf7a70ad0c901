#pragma once

#include <optional>
#include <string>

// The tabs of the lobby chat, in the order of the lists that GameManager keeps for them.
enum class ChatTab { All, Game, World, Private };

// A typed line, and who it is for.
struct LobbyLine {
    enum Channel { World = 1, Game = 2, Private = 4 };  // "T"

    Channel channel = World;
    std::string recipient;  // of a private one
    std::string text;

    bool operator==(const LobbyLine&) const = default;
};

// "@bob hi" is for bob, whatever the tab; anything else is for the tab's channel. Nothing when the private
// tab is given no name.
std::optional<LobbyLine> addressed(const std::string& typed, ChatTab tab);
