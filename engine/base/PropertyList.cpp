/*
 * Finds values in XML property lists by walking the direct children of a dictionary. The nodes
 * belong to the caller's document, which must outlive them.
 */
#include "engine/base/PropertyList.h"

#include "engine/base/Files.h"
#include "engine/base/Log.h"

namespace PropertyList {

pugi::xml_node load(pugi::xml_document& document, const std::string& asset) {
    const auto bytes = Files::read(asset);
    if (bytes && document.load_buffer(bytes->data(), bytes->size())) {
        if (const auto dictionary = document.child("plist").child("dict")) return dictionary;
    }
    logs::warning(bytes ? "broken property list: " : "missing property list: ", asset);
    return {};
}

pugi::xml_node value(pugi::xml_node dictionary, const char* key) {
    // The value is the sibling right after the matching key. A missing key gives an empty node, on
    // which every further call is harmless: number() then returns its fallback, text() an empty
    // string and flag() false.
    return dictionary
        .find_child([key](pugi::xml_node node) {
            return std::string_view(node.name()) == "key" && std::string_view(node.text().get()) == key;
        })
        .next_sibling();
}

float number(pugi::xml_node dictionary, const char* key, float otherwise) {
    return value(dictionary, key).text().as_float(otherwise);
}

std::string text(pugi::xml_node dictionary, const char* key) {
    return value(dictionary, key).text().get();
}

bool flag(pugi::xml_node dictionary, const char* key) {
    return std::string_view(value(dictionary, key).name()) == "true";
}

}  // namespace PropertyList
