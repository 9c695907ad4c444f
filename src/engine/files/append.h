// Appends to files. Only the owner may open a new file.
#pragma once
#include <cstdint>
#include <expected>
#include <string>
#include <string_view>

// The folder must exist. folderVanished means that it was deleted with everything in it. The
// beginning of the file is then lost, so a caller that simply continued would leave half a file.
struct AppendError {
    bool folderVanished;
    std::string message;
};
std::expected<void, AppendError> AppendToFile(const std::string& path, std::string_view bytes);

std::int64_t FileLength(const std::string& path);  // 0 if there is no such file
