#include "system_fonts.h"

#include <algorithm>
#include <cstdlib>
#include <filesystem>
#include <sstream>

namespace {
namespace fs = std::filesystem;

std::string EnvironmentVariable(const char* name, const char* otherwise) {
    const char* const value = std::getenv(name);
    return value && *value ? value : otherwise;
}

void AddFontsBelow(const fs::path& folder, std::vector<std::string>& found) {
    std::error_code error;  // a folder that can't be read counts as empty
    fs::recursive_directory_iterator file(folder, fs::directory_options::skip_permission_denied,
                                          error);
    for (const fs::recursive_directory_iterator end; !error && file != end; file.increment(error)) {
        const fs::path ending = file->path().extension();
        if (ending == ".ttf" || ending == ".otf" || ending == ".ttc") found.push_back(file->path());
    }
}
}  // namespace

std::vector<std::string> SystemFonts() {
    const std::string home = EnvironmentVariable("HOME", "/");
    std::istringstream folders(
        EnvironmentVariable("XDG_DATA_HOME", (home + "/.local/share").c_str()) + ":" +
        EnvironmentVariable("XDG_DATA_DIRS", "/usr/local/share:/usr/share"));
    std::vector<std::string> found;
    for (std::string folder; std::getline(folders, folder, ':');)
        AddFontsBelow(folder + "/fonts", found);
    std::ranges::sort(found);
    return found;
}
