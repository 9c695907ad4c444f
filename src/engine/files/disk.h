// Files that survive crashes and power cuts. Tests can make any step on the disk fail, or end the
// process there.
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

// Replaces or creates a file, which only its owner may open. The folder must exist. When this
// succeeds, the new file is on the disk. Until then, even after a crash, the path leads to the
// complete old file or the complete new one.
std::expected<void, DiskError> Write(const std::string& path, std::string_view bytes);

// Cuts a file off after "behind" bytes and appends new ones. If "behind" is 0, the file needn't
// exist. When this succeeds, the bytes are on the disk. After a crash before that, any part of them
// may be missing.
std::expected<void, DiskError> CutAndAppend(const std::string& path, std::int64_t behind,
                                            std::string_view bytes);

// Writes all bytes to an open file. If it returns false, the error is in errno.
bool WriteAll(int file, std::string_view bytes);

// Called before each step, with its name. Returns the error that the step should fail with, or 0.
inline std::atomic<int (*)(const char* step)> fault = nullptr;
}  // namespace Disk
