/*
 * Puts a TestLayer on an empty scene and runs it in a window, with a hand of cards from the
 * command line if one is given. Bad words end it with 2, exceptions with 1.
 */
#include <algorithm>
#include <exception>
#include <iostream>
#include <string>
#include <vector>

#include "Client.h"
#include "Program.h"
#include "TestLayer.h"
#include "desktop/DesktopHost.h"
#include "engine/scene/Stage.h"
#include "engine/scene/Window.h"
#include "rules/Rows.h"
#include "util/StringUtil.h"

// The developers' test screen by itself: nothing is fetched or kept, and nobody logs in.
int main(int count, char** values) try {
    std::vector<std::string> words(values + 1, values + count);
    // Taken out of the words, wherever they stand, so that only codes are left.
    const bool english = std::erase(words, "en") > 0, results = std::erase(words, "results") > 0;
    rules::Codes codes;
    for (const std::string& word : words) {
        const int code = StringUtil::stringToInt(word);
        // Only a plainly written number counts: "07" or "7x" differs from any number written back,
        // becomes 0 and falls outside 1 to 52.
        codes.push_back(std::to_string(code) == word ? code : 0);
    }
    if (!codes.empty() && !rules::isWholeHand(codes)) {
        std::cerr << "usage: fendrix_test_screen [en] [results] [thirteen different codes from 1 to 52]\n";
        return 2;
    }

    Stage stage({.assets = assetFolders(english ? "en" : "")});
    Window window(stage, "Fendrix test screen");
    DesktopHost host;
    Analytics analytics;
    const Client client(host, analytics, {});
    // The scene has to be there before the layer can be added to it.
    stage.show(Scene::create());
    const auto screen = TestLayer::create();
    stage.scene()->add(screen);
    screen->showRows(codes);
    if (results) screen->showResult();
    window.run();
} catch (const std::exception& error) {
    std::cerr << error.what() << '\n';
    return 1;
}
