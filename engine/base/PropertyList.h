#pragma once

#include <pugixml.hpp>
#include <string>

// XML property lists: dictionaries of keys, each followed by its value.
namespace PropertyList {

// The outermost dictionary of an asset; an empty node when it is missing or broken, with a line in the log.
pugi::xml_node load(pugi::xml_document& document, const std::string& asset);

pugi::xml_node value(pugi::xml_node dictionary, const char* key);
float number(pugi::xml_node dictionary, const char* key, float otherwise = 0);
std::string text(pugi::xml_node dictionary, const char* key);
bool flag(pugi::xml_node dictionary, const char* key);

}  // namespace PropertyList
