// Creates a new folder, and later deletes it with everything in it.
#pragma once
#include <cstdlib>
#include <filesystem>
#include <string>

struct TemporaryFolder {
    TemporaryFolder() : path(std::filesystem::temp_directory_path() / "game-XXXXXX") {
        if (!mkdtemp(path.data())) path.clear();
    }
    ~TemporaryFolder() {
        std::error_code none;
        std::filesystem::remove_all(path, none);
    }
    TemporaryFolder(const TemporaryFolder&) = delete;

    std::string operator/(const std::string& name) const { return path + '/' + name; }

    std::string path;
};
