// Cleans up players' names, which are typed by strangers and may be stored for years.
#pragma once
#include <string>
#include <string_view>

// For texts on the screen: without formatting, in one line, and not too long. Don't translate the
// result.
std::string NameToShow(std::string_view name);
// For a field in which the player edits the name.
std::string NameToEdit(std::string_view name);
