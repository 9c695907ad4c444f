#include "RoomOrder.h"

#include <cctype>
#include <fstream>
#include <stdexcept>

namespace fs = std::filesystem;

namespace {
constexpr const char* seeMap = " (docs/map.md)";

void AddDependencies(const Rooms& links, const std::string& room, std::set<std::string>& below) {
    const auto found = links.find(room);
    if (found == links.end()) throw std::invalid_argument("There is no room " + room);
    for (const std::string& link : found->second)
        if (below.insert(link).second) AddDependencies(links, link, below);
}

Rooms FindAllDependencies(const Rooms& links) {
    Rooms all;
    for (const auto& [room, direct] : links) AddDependencies(links, room, all[room]);
    return all;
}

// ---------------------------------------------------------------- headers
bool DefinesClass(const fs::path& header) {
    std::ifstream in(header);
    for (std::string line; std::getline(in, line);) {
        const bool begins = line.starts_with("class ") ||
                            (line.starts_with("template <") && line.find("> class ") != line.npos);
        if (begins && !line.ends_with(';')) return true;
    }
    return false;
}

bool IsOpenToAllRooms(const fs::path& header) {
    const std::string name = header.filename();
    if (name == "fwd.h" || (name[0] == 'I' && std::isupper(static_cast<unsigned char>(name[1]))))
        return true;
    return !fs::exists(fs::path(header).replace_extension(".cpp")) && !DefinesClass(header);
}

// ---------------------------------------------------------------- errors
void FindCycles(const Rooms& links, const Rooms& below, std::vector<std::string>& faults) {
    for (const auto& [room, direct] : links)
        for (const std::string& link : direct)
            if (link == room || below.at(link).contains(room))
                faults.push_back("src/" + room + "/room.cmake: error: " + link +
                                 " in its LINKS depends on " + room +
                                 " itself: move what both need to a room below them" + seeMap);
}

class IncludeChecker {
public:
    IncludeChecker(const fs::path& src, const Rooms& below, std::vector<std::string>& faults)
        : src_(src), below_(below), faults_(faults) {}

    void CheckRoom(const std::string& room) {
        for (const auto& file : fs::directory_iterator(src_ / room))
            if (const auto kind = file.path().extension(); kind == ".h" || kind == ".cpp")
                CheckSource(room, file.path());
    }

private:
    void CheckSource(const std::string& room, const fs::path& source) {
        static constexpr std::string_view include = "#include \"";
        std::ifstream in(source);
        int number = 0;
        for (std::string line; std::getline(in, line);) {
            ++number;
            if (!line.starts_with(include)) continue;
            const std::string header =
                line.substr(include.size(), line.rfind('"') - include.size());
            const std::string other = fs::path(header).parent_path();
            if (!MayInclude(room, other, header))
                faults_.push_back("src/" + room + "/" + source.filename().string() + ":" +
                                  std::to_string(number) + ": error: " + header +
                                  " has a class of a room that " + room +
                                  " doesn't depend on: " + SuggestFix(room, other) + seeMap);
        }
    }

    bool MayInclude(const std::string& room, const std::string& other, const std::string& header) {
        if (other == room || !below_.contains(other) || below_.at(room).contains(other))
            return true;
        const auto [known, isNew] = free_.try_emplace(header);
        if (isNew) known->second = IsOpenToAllRooms(src_ / header);
        return known->second;
    }

    std::string SuggestFix(const std::string& room, const std::string& other) const {
        if (below_.at(other).contains(room))
            return other + " depends on " + room + ", so move what both need to a room below them";
        return "add " + other + " to the LINKS in src/" + room + "/room.cmake";
    }

    const fs::path& src_;
    const Rooms& below_;
    std::vector<std::string>& faults_;
    std::map<std::string, bool> free_;
};
}  // namespace

std::vector<std::string> FindRoomErrors(const fs::path& src, const Rooms& links) {
    std::vector<std::string> faults;
    const Rooms below = FindAllDependencies(links);
    FindCycles(links, below, faults);
    IncludeChecker includes(src, below, faults);
    for (const auto& [room, all] : below) includes.CheckRoom(room);
    return faults;
}
