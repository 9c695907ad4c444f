#include "file_system.h"

#include "foundation/text/format.h"

#include <algorithm>
#include <atomic>
#include <cerrno>
#include <cstring>
#include <fcntl.h>
#include <filesystem>
#include <fnmatch.h>
#include <sys/stat.h>
#include <unistd.h>
#include <utility>

namespace {
namespace fs = std::filesystem;

std::unexpected<std::string> Failed(std::string_view deed, const std::string& path, int error) {
    return std::unexpected(Format("Can't {0} \"{1}\": {2}", deed, path, std::strerror(error)));
}

// Calls the standard library and turns its error code into a result.
template <class Call>
FileResult<> Try(std::string_view deed, const std::string& path, const Call& call) {
    std::error_code error;
    call(error);
    if (error) return Failed(deed, path, error.value());
    return {};
}

class OpenFile {
public:
    OpenFile(const std::string& path, int flags)
        : handle_(open(path.c_str(), flags | O_CLOEXEC, 0666)) {}
    ~OpenFile() { Close(); }
    OpenFile(const OpenFile&) = delete;

    explicit operator bool() const { return handle_ >= 0; }

    bool Read(std::string& bytes) {
        struct stat facts{};
        if (fstat(handle_, &facts)) return false;
        bytes.resize(std::size_t(facts.st_size) + 1);  // one more byte, to notice the end
        std::size_t end = 0;
        for (ssize_t length; (length = read(handle_, &bytes[end], bytes.size() - end)) != 0;) {
            if (length < 0 && errno != EINTR) return false;
            end += std::max<ssize_t>(length, 0);
            if (end == bytes.size()) bytes.resize(2 * end);
        }
        bytes.resize(end);
        return true;
    }

    bool Write(std::string_view bytes) {
        while (!bytes.empty()) {
            const ssize_t length = write(handle_, bytes.data(), bytes.size());
            if (length < 0 && errno != EINTR) return false;
            bytes.remove_prefix(std::max<ssize_t>(length, 0));
        }
        return fdatasync(handle_) == 0;
    }

    bool Close() { return handle_ < 0 || close(std::exchange(handle_, -1)) == 0; }

private:
    int handle_;
};

// Where a file is written before it gets its real name. Each thread has its own, and later runs
// overwrite what a crash has left. The suffix comes after the extension, so that code that lists
// all files with an extension never finds half of one.
std::string TemporaryPath(const std::string& path) {
    static std::atomic<int> threads = 0;
    thread_local const int thread = threads++;
    return path + ".new" + std::to_string(thread);
}

template <class Iterator>
std::vector<std::string> FindMatching(const std::string& path, const std::string& pattern,
                                      FileSystem::PathMode pathMode, fs::file_type type) {
    std::vector<std::string> found;
    std::error_code error, unreadable;
    for (Iterator entry(path, error), end; !error && entry != end; entry.increment(error)) {
        const std::string name = entry->path().filename();
        if (entry->status(unreadable).type() != type || fnmatch(pattern.c_str(), name.c_str(), 0))
            continue;
        found.push_back(pathMode == FileSystem::PathMode::NameOnly ? name : entry->path().string());
    }
    std::ranges::sort(found);
    return found;
}

DateTime DateOf(const struct statx_timestamp& time) {
    const DateTime start = DateTime::On(1970, 1, 1, 0, 0, 0, DateTime::Kind::Utc);
    return start + TimeSpan{time.tv_sec * TimeSpan::ticksPerSecond + time.tv_nsec / 100};
}
}  // namespace

FileResult<std::string> FileSystem::ReadAllBytes(const std::string& path) {
    OpenFile file(path, O_RDONLY);
    std::string bytes;
    if (!file || !file.Read(bytes)) return Failed("read", path, errno);
    return bytes;
}

FileResult<std::string> FileSystem::ReadAllText(const std::string& path) {
    auto text = ReadAllBytes(path);
    if (text && text->starts_with("\uFEFF")) text->erase(0, 3);
    return text;
}

FileResult<> FileSystem::WriteAllBytes(const std::string& path, std::string_view bytes) {
    if (const std::size_t folder = path.rfind('/'); folder != path.npos && folder > 0)
        if (auto made = CreateDirectory(path.substr(0, folder)); !made) return made;
    const std::string beside = TemporaryPath(path);
    OpenFile file(beside, O_WRONLY | O_CREAT | O_TRUNC);
    if (file && file.Write(bytes) && file.Close() && rename(beside.c_str(), path.c_str()) == 0)
        return {};
    const int error = errno;
    unlink(beside.c_str());
    return Failed("write", path, error);
}

bool FileSystem::FileExists(const std::string& path) {
    std::error_code error;
    return fs::is_regular_file(path, error);
}

FileResult<> FileSystem::DeleteFile(const std::string& path) {
    if (unlink(path.c_str()) == 0 || errno == ENOENT) return {};
    return Failed("delete", path, errno);
}

FileResult<> FileSystem::MoveFile(const std::string& from, const std::string& to) {
    std::error_code error;
    if (fs::exists(fs::symlink_status(to, error))) return Failed("write", to, EEXIST);
    return Try("move", from, [&](auto& error) { fs::rename(from, to, error); });
}

bool FileSystem::DirectoryExists(const std::string& path) {
    std::error_code error;
    return fs::is_directory(path, error);
}

FileResult<> FileSystem::CreateDirectory(const std::string& path) {
    return Try("create the folder", path,
               [&](auto& error) { fs::create_directories(path, error); });
}

FileResult<> FileSystem::DeleteDirectory(const std::string& path, Contents contents) {
    if (FileExists(path)) return Failed("delete the folder", path, ENOTDIR);
    return Try("delete the folder", path, [&](auto& error) {
        if (contents == Contents::DeleteToo)
            fs::remove_all(path, error);
        else
            fs::remove(path, error);
    });
}

std::vector<std::string> FileSystem::EnumerateFiles(const std::string& path,
                                                    const std::string& pattern, PathMode pathMode,
                                                    SearchOption searchOption) {
    const auto search = searchOption == SearchOption::AllDirectories
                            ? FindMatching<fs::recursive_directory_iterator>
                            : FindMatching<fs::directory_iterator>;
    return search(path, pattern, pathMode, fs::file_type::regular);
}

std::vector<std::string> FileSystem::EnumerateDirectories(const std::string& path,
                                                          const std::string& pattern,
                                                          PathMode pathMode) {
    return FindMatching<fs::directory_iterator>(path, pattern, pathMode, fs::file_type::directory);
}

FileResult<DateTime> FileSystem::FileCreationTimeUtc(const std::string& path) {
    struct statx facts{};
    if (statx(AT_FDCWD, path.c_str(), 0, STATX_BTIME | STATX_MTIME, &facts))
        return Failed("get the time of", path, errno);
    return DateOf(facts.stx_mask & STATX_BTIME ? facts.stx_btime : facts.stx_mtime);
}

FileResult<DateTime> FileSystem::GetLastWriteTime(const std::string& path) {
    struct statx facts{};
    if (statx(AT_FDCWD, path.c_str(), 0, STATX_MTIME, &facts))
        return Failed("get the time of", path, errno);
    return DateOf(facts.stx_mtime).ToLocal();
}
