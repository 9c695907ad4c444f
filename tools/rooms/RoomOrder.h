// Checks includes: a source may use classes of the rooms that its own room depends on, and two
// rooms can't depend on each other. Everybody may include interfaces (I….h), forward declarations
// (fwd.h) and plain data. Plain data is a header that defines no "class" and has no source file.
#pragma once
#include <filesystem>
#include <map>
#include <set>
#include <string>
#include <vector>

// Each room, with the rooms in its LINKS.
using Rooms = std::map<std::string, std::set<std::string>>;

// A line for each error, in the format of compilers.
std::vector<std::string> FindRoomErrors(const std::filesystem::path& src, const Rooms& links);
