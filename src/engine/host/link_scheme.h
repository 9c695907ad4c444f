// Lets browsers and other programs open links into the game, by registering it with the desktop.
#pragma once
#include <string>
#include <vector>

// Writes the entry into this folder. False if it was already there, or can't be written.
bool WriteDesktopEntry(const std::string& folder, const std::string& title,
                       const std::string& scheme, const std::vector<std::string>& command);

// Writes the entry into the user's own folder. If it is new, also registers it, without waiting for
// the result.
void RegisterLinkScheme(const std::string& title, const std::string& scheme,
                        const std::vector<std::string>& command);
