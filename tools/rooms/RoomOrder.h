// Who may include whom: a source uses classes of rooms on which its own stands, and no room stands
// on itself. Interfaces (I….h), names (fwd.h) and plain data are free for all. Plain data are
// headers that define no "class" and have no source beside them.
#pragma once
#include <filesystem>
#include <map>
#include <set>
#include <string>
#include <vector>

// Each with those that stand in its LINKS.
using Rooms = std::map<std::string, std::set<std::string>>;

// What is wrong, a line for each, as compilers write it.
std::vector<std::string> FindRoomFaults(const std::filesystem::path& src, const Rooms& links);
