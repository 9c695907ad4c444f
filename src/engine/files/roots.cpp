#include "roots.h"

#include "foundation/files/file_system.h"
#include "foundation/text/format.h"

#include <cerrno>
#include <cstdlib>
#include <cstring>
#include <fcntl.h>
#include <filesystem>
#include <pwd.h>
#include <sys/file.h>
#include <sys/stat.h>
#include <unistd.h>

namespace {
// The folder in this environment variable, or one below the home folder. Empty if there is neither.
std::string DefaultFolder(const char* name, const char* belowHome) {
    const char* place = std::getenv(name);
    if (place && *place == '/') return place;
    const std::string home = HomeFolder();
    return home.empty() ? home : home + belowHome;
}
}  // namespace

std::string HomeFolder() {
    if (const char* home = std::getenv("HOME"); home && *home) return home;
    const passwd* const user = getpwuid(getuid());
    return user && user->pw_dir && FileSystem::DirectoryExists(user->pw_dir) ? user->pw_dir : "";
}

FileRoots FileRoots::For(const std::string& game, const std::string& dataFolder) {
    std::error_code none;
    const auto program = std::filesystem::read_symlink("/proc/self/exe", none).parent_path();
    FileRoots roots{.content = program / "content", .program = program};
    if (dataFolder.empty()) {
        const std::string data = DefaultFolder("XDG_DATA_HOME", "/.local/share"),
                          cache = DefaultFolder("XDG_CACHE_HOME", "/.cache");
        if (!data.empty()) roots.data = data + '/' + game;
        roots.cache = cache.empty() ? roots.data + "/cache" : cache + '/' + game;
    } else {
        roots.data = std::filesystem::absolute(dataFolder, none);
        roots.cache = roots.data + "/cache";
    }
    const std::string usual = DefaultFolder("XDG_CONFIG_HOME", "/.config");
    roots.configuration = (usual.empty() ? roots.data + "/configuration" : usual) + '/' + game;
    return roots;
}

std::expected<void, std::string> MakePrivateFolder(const std::string& folder) {
    if (FileSystem::DirectoryExists(folder)) return {};
    std::error_code error;
    const std::string target = std::filesystem::read_symlink(folder, error);
    if (!error && !std::filesystem::exists(folder, error) && !error)
        return std::unexpected(
            Format("\"{0}\" is a link to \"{1}\", which isn't there", folder, target));
    auto made = FileSystem::CreateDirectory(folder);
    if (made) chmod(folder.c_str(), 0700);  // fails on disks without permissions
    return made;
}

bool BelongsToOtherUser(const std::string& place) {
    std::filesystem::path path = place;  // "link/" and "link/." would lead to its target
    while (path.has_relative_path() && (!path.has_filename() || path.filename() == "."))
        path = path.parent_path();
    const auto isTheirs = [&](auto look) {
        struct stat facts{};
        return look(path.c_str(), &facts) == 0 && facts.st_uid != geteuid() && facts.st_uid != 0;
    };
    return isTheirs(lstat) || isTheirs(stat);
}

static int OpenLock(const std::string& file) {
    const int handle = open(file.c_str(), O_RDWR | O_CREAT | O_CLOEXEC, 0600);
    if (handle >= 0) return handle;
    const int error = errno;
    const int readable = open(file.c_str(), O_RDONLY | O_CLOEXEC);  // if it's write-protected
    errno = error;
    return readable;
}

std::expected<FolderLock, std::string> FolderLock::Acquire(const std::string& folder) {
    return Lock(folder, "lock", LOCK_EX | LOCK_NB);
}

std::expected<FolderLock, std::string> FolderLock::WaitForLock(const std::string& folder,
                                                               std::string_view file) {
    return Lock(folder, file, LOCK_EX);
}

std::expected<FolderLock, std::string> FolderLock::Lock(const std::string& folder,
                                                        std::string_view file, int how) {
    if (folder.empty())
        return std::unexpected(
            "There is no home folder for the player's data; choose a folder with --data");
    if (auto made = MakePrivateFolder(folder); !made)
        return std::unexpected(std::move(made.error()));
    if (BelongsToOtherUser(folder))
        return std::unexpected(Format(
            "\"{0}\" belongs to another user of this machine; choose another folder with --data",
            folder));
    const int handle = OpenLock(Format("{0}/{1}", folder, file));
    if (handle >= 0 && flock(handle, how) == 0) return FolderLock(folder, handle);
    const int error = errno;
    if (handle >= 0) close(handle);
    return std::unexpected(
        error == EWOULDBLOCK
            ? Format("The game is already running with the data in \"{0}\"; choose another folder "
                     "with --data",
                     folder)
            : Format("Can't use the folder \"{0}\": {1}", folder, std::strerror(error)));
}

bool FolderLock::IsLocked(const std::string& folder) {
    const int handle = open((folder + "/lock").c_str(), O_RDONLY | O_CLOEXEC);
    if (handle < 0) return false;
    // Asks for a shared lock: on network disks, an exclusive one needs a file that is open for
    // writing.
    const bool isTaken = flock(handle, LOCK_SH | LOCK_NB) != 0 && errno == EWOULDBLOCK;
    close(handle);
    return isTaken;
}

std::expected<FolderLock, std::string> LockDataFolder(const FileRoots& roots) {
    auto lock = FolderLock::Acquire(roots.data);
    if (!lock) return lock;
    for (const std::string& folder : {roots.cache, roots.configuration})
        if (BelongsToOtherUser(folder))
            return std::unexpected(
                Format("\"{0}\" belongs to another user of this machine", folder));
    return lock;
}

void FolderLock::Renew() {
    struct stat facts{};
    if (fstat(handle_, &facts) == 0 && facts.st_nlink > 0) return;
    if (auto renewed = Acquire(folder_)) std::swap(handle_, renewed->handle_);
}

FolderLock::~FolderLock() {
    if (handle_ >= 0) close(handle_);
}
