#include "disk.h"

#include "foundation/files/file_system.h"
#include "foundation/text/format.h"

#include <cerrno>
#include <cstring>
#include <fcntl.h>
#include <unistd.h>

namespace {
// The system's text must come last: StoredState.cpp recognises a full disk by it, and then shows a
// translated message.
std::unexpected<DiskError> DiskFailure(std::string_view deed, const std::string& path) {
    const int code = errno;
    return std::unexpected(
        DiskError{code, Format("Can't {0} \"{1}\": {2}", deed, path, std::strerror(code))});
}

// Leaves the error in errno, like system calls.
bool Step(const char* name) {
    const auto fault = Disk::fault.load();
    const int error = fault ? fault(name) : 0;
    if (error) errno = error;
    return !error;
}

bool SyncFile(int file) { return Step("sync") && fsync(file) == 0; }

bool WriteAt(const std::string& path, std::int64_t behind, std::string_view bytes) {
    if (!Step("open")) return false;
    const int file = open(path.c_str(), O_WRONLY | O_CLOEXEC | (behind ? 0 : O_CREAT), 0600);
    if (file < 0) return false;
    const bool written = Step("truncate") && ftruncate(file, behind) == 0 &&
                         lseek(file, behind, SEEK_SET) == behind && Disk::WriteAll(file, bytes) &&
                         SyncFile(file);
    const int error = errno;
    const bool closed = close(file) == 0;
    if (!written) errno = error;
    return written && closed;
}

// Until this is done, a file's new name may only be in memory.
bool SyncFolder(const std::string& path) {
    const std::string folder = path.substr(0, path.rfind('/') + 1);
    const int handle = open(folder.empty() ? "." : folder.c_str(), O_RDONLY | O_CLOEXEC);
    if (handle < 0) return false;
    const bool synced = SyncFile(handle);
    const int error = errno;
    close(handle);
    errno = error;
    return synced;
}
}  // namespace

std::expected<std::string, DiskError> Disk::Read(const std::string& path) {
    if (Step("read"))  // if reading fails, errno still has the error
        if (auto bytes = FileSystem::ReadAllBytes(path)) return std::move(*bytes);
    return DiskFailure("read", path);
}

std::expected<void, DiskError> Disk::Write(const std::string& path, std::string_view bytes) {
    const std::string beside = path + ".new";
    if (WriteAt(beside, 0, bytes) && Step("rename") && rename(beside.c_str(), path.c_str()) == 0 &&
        SyncFolder(path))
        return {};
    auto failure = DiskFailure("write", path);
    unlink(beside.c_str());
    return failure;
}

std::expected<void, DiskError> Disk::CutAndAppend(const std::string& path, std::int64_t behind,
                                                  std::string_view bytes) {
    if (WriteAt(path, behind, bytes) && (behind || SyncFolder(path))) return {};
    return DiskFailure("write", path);
}

bool Disk::WriteAll(int file, std::string_view bytes) {
    while (!bytes.empty()) {
        if (!Step("write")) return false;
        const ssize_t length = write(file, bytes.data(), bytes.size());
        if (length < 0 && errno != EINTR) return false;
        if (length > 0) bytes.remove_prefix(std::size_t(length));
    }
    return true;
}
