// Files that outlast crashes and power cuts. Tests can make every step on the disk fail, or be the
// last one of the process.
#pragma once
#include <atomic>
#include <cstdint>
#include <expected>
#include <string>
#include <string_view>

struct DiskError {
    int code;  // as in errno
    std::string message;
};

namespace Disk {
std::expected<std::string, DiskError> Read(const std::string& path);

// When it returns, the disk has it. Whoever looks meanwhile, or after a crash, finds all of the old
// file or all of the new one. Only its owner may open it. The folder has to be there.
std::expected<void, DiskError> Write(const std::string& path, std::string_view bytes);

// Ends a file behind so many bytes, makes it when that is 0, and goes on with these. The disk has
// them when it returns; after a crash, any part of them may be missing.
std::expected<void, DiskError> Continue(const std::string& path, std::int64_t behind,
                                        std::string_view bytes);

// All of it or an error; for files that are open.
bool WriteAll(int file, std::string_view bytes);

// Asked before each step, with its name; answers the error that the step shall have, or 0.
inline std::atomic<int (*)(const char* step)> fault = nullptr;
}  // namespace Disk
