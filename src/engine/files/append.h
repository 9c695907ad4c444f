// Files that grow. Only their owner may open them.
#pragma once
#include <cstdint>
#include <expected>
#include <string>
#include <string_view>

// The folder has to be there. That it has vanished, with all that was in it, is an error of its
// own: whoever goes on as if nothing had happened would leave half a file.
struct AppendError {
    bool folderVanished;
    std::string message;
};
std::expected<void, AppendError> AppendToFile(const std::string& path, std::string_view bytes);

std::int64_t FileLength(const std::string& path);  // 0 when there is none
