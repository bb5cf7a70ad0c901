/*
 * Turns the operator's JSON file into a Deployment. read() parses the text, describes the members
 * by rows that point into the result, and lets readConfig() fill them; an unreadable file, a
 * syntax error or a missing required text ends in a runtime_error that names the file. portal()
 * joins the service addresses into one string, by which forgetOtherPortal() tells one portal from
 * another.
 */
#include "config/Deployment.h"

#include <rapidjson/error/en.h>

#include <algorithm>
#include <stdexcept>

#include "config/ConfigRow.h"
#include "engine/base/Files.h"

Deployment Deployment::read(const std::filesystem::path& file) {
    const auto text = Files::load(file);
    if (!text) throw std::runtime_error("can't read " + file.string());
    const json::Document values = json::parse(*text);
    if (values.HasParseError()) {
        const auto line = 1 + std::ranges::count(text->substr(0, values.GetErrorOffset()), '\n');
        throw std::runtime_error(file.string() + ':' + std::to_string(line) + ": " +
                                 rapidjson::GetParseError_En(values.GetParseError()));
    }
    Deployment read;
    ConfigRows rows{{"gameServer", &read.gameServer},
                    {"signature", &read.signature},
                    {"publisher", &read.publisher},
                    {"bundleId", &read.bundleId},
                    {"hotline", &read.hotline},
                    {"configLinks", &read.configLinks},
                    {"registration", &read.registration},
                    {"updateInfo", &read.updateInfo},
                    {"configuration", &read.configuration},
                    {"serverList", &read.serverList},
                    {"cardPayment", &read.cardPayment},
                    {"exchangeRates", &read.exchangeRates},
                    {"notifications", &read.notifications},
                    {"pagesHost", &read.pagesHost},
                    {"avatars", &read.avatars},
                    {"socialNetwork", &read.socialNetwork}};
    for (ConfigRow& row : rows) row.required = true;
    // Added after the loop above, so it stays optional.
    rows.push_back({"installtrackinglink", &read.installtrackinglink});
    // Throws at the first path returned, so a file that lacks several texts names them one start
    // at a time.
    for (const std::string& missing : readConfig(rows, values))
        throw std::runtime_error(file.string() + ": no text \"" + missing + '"');
    if (const json::Value& names = json::member(values, "hostNames"); names.IsObject())
        for (const auto& name : names.GetObject())
            read.hostNames[name.name.GetString()] = json::text(name.value);
    return read;
}

std::string Deployment::portal() const {
    std::string all;
    // The result is compared whole with a string kept from an earlier start. Adding, removing or
    // reordering an address here makes an unchanged portal look like another one, and its kept
    // answers go.
    for (const std::string* address :
         {&gameServer, &configLinks, &registration, &updateInfo, &configuration, &serverList, &cardPayment,
          &exchangeRates, &notifications, &installtrackinglink})
        all += *address + '\n';
    return all;
}
