// Appends to files. New files can only be opened by their owner.
#pragma once
#include <cstdint>
#include <expected>
#include <string>
#include <string_view>

// folderVanished means that the file's folder doesn't exist. If it was deleted, the beginning of
// the file is lost too, so a caller that simply continued would leave half a file.
struct AppendError {
    bool folderVanished;
    std::string message;
};
std::expected<void, AppendError> AppendToFile(const std::string& path, std::string_view bytes);

std::int64_t FileLength(const std::string& path);  // 0 if there is no such file
