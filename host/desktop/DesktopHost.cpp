#include "desktop/DesktopHost.h"

#include <netdb.h>
#include <spawn.h>
#include <sys/socket.h>
#include <sys/utsname.h>
#include <sys/wait.h>
#include <unistd.h>

#include <optional>
#include <random>
#include <sstream>
#include <thread>

#include "Client.h"
#include "engine/base/Settings.h"
#include "engine/scene/Stage.h"
#include "util/Json.h"
#include "util/SystemPopup.h"

namespace {

// The same for as long as the settings are kept.
std::string deviceId() {
    constexpr char key[] = "deviceId";
    Settings& settings = Stage::current().settings();
    if (settings.text(key).empty()) {
        std::random_device source;
        std::ostringstream id;
        for (int i = 0; i < 4; ++i) id << std::hex << source();
        settings.set(key, id.str());
    }
    return settings.text(key);
}

std::string systemVersion() {
    utsname system{};
    uname(&system);
    return std::string(system.sysname) + ' ' + system.release;
}

// Whether packets to there would leave, as far as this computer knows: none is sent. Nothing for a name.
std::optional<bool> hasRoute(const std::string& address) {
    const addrinfo numeric{.ai_flags = AI_NUMERICHOST, .ai_socktype = SOCK_DGRAM};
    addrinfo* found = nullptr;
    if (getaddrinfo(address.c_str(), "1", &numeric, &found) != 0) return std::nullopt;
    const int probe = socket(found->ai_family, SOCK_DGRAM | SOCK_CLOEXEC, 0);
    const bool leaves = probe >= 0 && connect(probe, found->ai_addr, found->ai_addrlen) == 0;
    if (probe >= 0) close(probe);
    freeaddrinfo(found);
    return leaves;
}

// A portal on this computer needs no internet. The other two addresses belong to nobody.
bool isOnline() {
    if (const auto portal = hasRoute(Client::current().deployment.gameServer)) return *portal;
    return hasRoute("192.0.2.1") == true || hasRoute("2001:db8::1") == true;
}

// In the browser that the player has chosen; false when there is none. The address may come from anywhere:
// the desktop would open files and other programs, too.
bool openPage(const std::string& address) {
    if (!address.starts_with("http://") && !address.starts_with("https://")) return false;
    std::string opener = "xdg-open", words = address;
    char* const command[] = {opener.data(), words.data(), nullptr};
    pid_t child = 0;
    if (posix_spawnp(&child, opener.c_str(), nullptr, nullptr, command, environ) != 0) return false;
    std::thread([child] { waitpid(child, nullptr, 0); }).detach();  // may last as long as the browser
    return true;
}

void serve(int function, const std::string& parameter) {
    HostBridge& client = HostBridge::getInstance();
    const auto flag = [](bool on) { return on ? "1" : "0"; };
    switch (function) {
        case HostBridge::DeviceId:
            return client.callIn(1, deviceId());
        case HostBridge::PhoneCompany:
            return client.callIn(2, "0");
        case HostBridge::OpenAddress:
            if (!openPage(parameter))
                DialogUtil::forceMessageDialog(CFS("no_browser") + '\n' + parameter, {});
            return;
        case HostBridge::OpenStore:
            return SystemPopup::showWithContent(CFS("no_store"));
        case HostBridge::Buy:
        case HostBridge::BuyAtVelo:
            SystemPopup::showWithContent(CFS("no_store"));
            return client.callIn(108, "");
        case HostBridge::Internet:
            return client.callIn(5, flag(isOnline()));
        case HostBridge::Effects:
            return client.callIn(10, flag(true));
        case HostBridge::SystemVersion:
            return client.callIn(15, systemVersion());
        case HostBridge::SendSms:
            return SystemPopup::showWithContent(CFS("no_sms"));
        case HostBridge::Share:
            return SystemPopup::showWithContent(CFS("no_facebook"));
        case HostBridge::Application:
            client.callIn(16, Client::current().deployment.bundleId);
            return client.callIn(17, FENDRIX_VERSION);
        case HostBridge::Notifications:
            return client.callIn(110, flag(false));
        default:  // for statistics, advertisements and the like, which a desktop has no use for
            return;
    }
}

}  // namespace

std::string DesktopHost::call(const std::string&, const std::string& method,
                              const std::vector<Argument>& arguments, Result) {
    if (method == "callOut") {
        const json::Document request = json::parse(std::get<std::string>(arguments.at(0)));
        const auto parameters = json::array(request, "params");
        serve(json::integer(request, "functionName"), parameters.Empty() ? "" : json::text(parameters[0]));
    }
    if (method == "login") SystemPopup::showWithContent(CFS("no_facebook"));
    return method == "getStatus" ? "CLOSED" : "";
}
