// Lets browsers and other programs open links into the game: the desktop is told which program they
// are for.
#pragma once
#include <string>
#include <vector>

// Writes the entry into that folder; false if it stood there already, or can't be written.
bool WriteDesktopEntry(const std::string& folder, const std::string& title,
                       const std::string& scheme, const std::vector<std::string>& command);

// The same for this user, and tells the desktop of a new one. Nobody waits for it.
void OpenLinksOf(const std::string& title, const std::string& scheme,
                 const std::vector<std::string>& command);
