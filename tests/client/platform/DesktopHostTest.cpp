/*
 * Puts a real DesktopHost behind the game's bridge and checks what comes back through it. A test
 * sends a request with callOut or calls a check on the bridge, then reads the effect from the
 * device data, the game, a popup or a dialog. The browser test also swaps the PATH of the whole
 * process, so it has to put it back at its end.
 */
#include <gtest/gtest.h>

#include "desktop/DesktopHost.h"
#include "platform/HostClasses.h"
#include "support/Folder.h"
#include "support/TestClient.h"

namespace {

struct DesktopClient : TestClient {
    DesktopHost desktop;
    explicit DesktopClient(const std::string& gameServer = "127.0.0.1")
        : TestClient({.gameServer = gameServer, .bundleId = "a.program"}) {
        host.real = &desktop;
    }
};

TEST(DesktopHost, AnswersWhileItIsAsked) {
    DesktopClient client;
    EXPECT_TRUE(client.bridge.checkDeviceCompatibleForFX());
    client.bridge.callOut(HostBridge::SystemVersion);
    EXPECT_EQ(client.bridge.device.osVersion.rfind("Linux ", 0), 0u) << client.bridge.device.osVersion;
    client.bridge.callOut(HostBridge::Application);
    EXPECT_EQ(client.bridge.device.bundleId, "a.program");
    EXPECT_EQ(client.bridge.device.gameVersion, "1.0");

    client.bridge.callOut(HostBridge::DeviceId, {"", ""});
    // Emptied here, so that the second request must fill in the id again; otherwise the comparison
    // below would pass on the old value.
    const std::string id = std::exchange(client.game.deviceId, "");
    EXPECT_GE(id.size(), 16u);
    client.bridge.callOut(HostBridge::DeviceId, {"", ""});
    EXPECT_EQ(client.game.deviceId, id);
}

TEST(DesktopHost, KnowsWhetherThePortalCanBeReached) {
    EXPECT_TRUE(DesktopClient("127.0.0.1").bridge.checkInternetConnection());
    EXPECT_FALSE(
        DesktopClient("255.255.255.255").bridge.checkInternetConnection());  // is for broadcasts only
}

TEST(DesktopHost, TellsThePlayerWhatAComputerCannotDo) {
    DesktopClient client;
    const std::pair<std::function<void()>, const char*> cases[] = {
        {[&] { client.bridge.callOut(HostBridge::OpenStore, {"a key"}); }, "no_store"},
        {[&] {
             client.bridge.callOut(HostBridge::SendSms, {"text", "8085"});
         },
         "no_sms"},
        {[&] { client.bridge.callOut(HostBridge::Share, {"http://share"}); }, "no_facebook"},
        {[&] { FacebookInterface::login(0); }, "no_facebook"},
    };
    for (const auto& [ask, answer] : cases) {
        // Two cases in a row expect "no_facebook": without this, a login that said nothing would
        // pass on the popup left by Share.
        SystemPopup::remove();
        ask();
        EXPECT_EQ(client.popup(), CFS(answer));
    }
    EXPECT_EQ(FacebookInterface::getStatus(), "CLOSED");
}

// The address comes from a server: whatever it holds, it stays one word of one command.
TEST(DesktopHost, OpensWebAddressesAndNothingElse) {
    const Folder folder;
    const std::string opened = folder.path / "opened";
    // The script ends each argument with a bar, which shows where one stops. It writes under
    // another name and then renames, so "opened" is complete as soon as it exists.
    folder.write("xdg-open", "#!/bin/sh\nprintf '%s|' \"$@\" > '" + opened + ".part'\nmv '" + opened +
                                 ".part' '" + opened + "'\n");
    std::filesystem::permissions(folder.path / "xdg-open", std::filesystem::perms::owner_all);
    const std::string path = std::getenv("PATH");
    // The folder comes first, so this xdg-open is found before an installed one; the old PATH
    // stays behind it because the script needs mv.
    setenv("PATH", (folder.path.string() + ":" + path).c_str(), 1);

    DesktopClient client;
    for (const char* address : {"file:///etc/passwd", "--help", ""}) {
        client.bridge.callOut(HostBridge::OpenAddress, {address});
        EXPECT_EQ(client.dialog(), CFS("no_browser") + '\n' + address);
        client.closeDialog();
    }
    // One bar at the very end proves a single argument, with quotes, semicolon and $(id) left as
    // they were.
    client.stage.browse(R"(http://x/?a="b c";$(id)&d)");
    EXPECT_TRUE(client.stage.until([&] { return std::filesystem::exists(opened); }));
    EXPECT_EQ(folder.read("opened"), R"(http://x/?a="b c";$(id)&d|)");
    EXPECT_EQ(client.dialog(), "");

    setenv("PATH", "/nowhere", 1);
    client.bridge.callOut(HostBridge::OpenAddress, {"http://x"});
    EXPECT_EQ(client.dialog(), CFS("no_browser") + "\nhttp://x");
    setenv("PATH", path.c_str(), 1);
}

}  // namespace
