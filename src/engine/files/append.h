// Appends to files. Only their owner may open them.
#pragma once
#include <cstdint>
#include <expected>
#include <string>
#include <string_view>

// The folder must exist. If it has vanished with everything in it, that is a separate error: the
// beginning of the file is then lost as well, and a caller that just went on would leave half a
// file.
struct AppendError {
    bool folderVanished;
    std::string message;
};
std::expected<void, AppendError> AppendToFile(const std::string& path, std::string_view bytes);

std::int64_t FileLength(const std::string& path);  // 0 if there is none
