#include "append.h"

#include "disk.h"
#include "foundation/text/format.h"

#include <cerrno>
#include <cstring>
#include <fcntl.h>
#include <sys/stat.h>
#include <unistd.h>

std::expected<void, AppendError> AppendToFile(const std::string& path, std::string_view bytes) {
    const int file = open(path.c_str(), O_WRONLY | O_CREAT | O_APPEND | O_CLOEXEC, 0600);
    if (file < 0)
        return std::unexpected(AppendError{
            errno == ENOENT, Format("Can't write \"{0}\": {1}", path, std::strerror(errno))});
    const std::int64_t before = FileLength(path);
    const bool written = Disk::WriteAll(file, bytes);
    const int error = errno;
    // If only a part was written, cuts it off, so that the next record doesn't follow half a
    // record.
    const bool mended = written || ftruncate(file, before) == 0;
    close(file);
    if (written) return {};
    return std::unexpected(
        AppendError{false, Format("Can't write \"{0}\": {1}{2}", path, std::strerror(error),
                                  mended ? "" : "; the end of the file is damaged")});
}

std::int64_t FileLength(const std::string& path) {
    struct stat facts{};
    return stat(path.c_str(), &facts) == 0 ? facts.st_size : 0;
}
