// Names of players come from strangers, and may be stored for years.
#pragma once
#include <string>
#include <string_view>

// For any text on a screen: letter by letter, in one line, and not too long. Never translate it.
std::string NameToShow(std::string_view name);
// For a field in which the player changes it.
std::string NameToEdit(std::string_view name);
