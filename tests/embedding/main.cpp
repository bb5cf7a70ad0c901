#include <algorithm>
#include <filesystem>
#include <iostream>

#include "Application.h"
#include "Program.h"
#include "engine/scene/Stage.h"
#include "util/Json.h"

// The least that a host has to do: it says that there is internet.
struct SmallHost : Host {
    std::string call(const std::string&, const std::string& method, const std::vector<Argument>& arguments,
                     Result) override {
        if (method != "callOut") return "";
        const json::Document request = json::parse(std::get<std::string>(arguments.at(0)));
        if (json::integer(request, "functionName") == 9) HostBridge::getInstance().callIn(5, "1");
        return "";
    }
};

// As runProgram() does it, but without a window, and for two seconds. The argument is a deployment file.
int main(int, char** values) {
    Stage stage({.assets = assetFolders("en")});
    SmallHost host;
    Analytics analytics;
    const Application application(host, analytics, Deployment::read(values[1]));
    stage.run(2);
    if (CFS("ok") == "OK" && Pictures::exists("img/logos/8005.png")) return 0;
    std::cerr << "art or texts are missing\n";
    return 1;
}
