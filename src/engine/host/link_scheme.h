// Lets browsers and other programs open links into the game, by registering it with the desktop.
#pragma once
#include <string>
#include <vector>

// Writes the entry into "applications" in this folder. The player's usual data are also in there,
// in a folder named after the scheme. As long as these data and the program that opens them exist,
// a command with "--data" doesn't take the links away from them. Returns false if nothing was
// written.
bool WriteDesktopEntry(const std::string& folder, const std::string& title,
                       const std::string& scheme, const std::vector<std::string>& command);

// Writes the entry into the user's own folder. If it is new, also registers it, without waiting for
// the result.
void RegisterLinkScheme(const std::string& title, const std::string& scheme,
                        const std::vector<std::string>& command);
