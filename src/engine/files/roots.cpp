#include "roots.h"

#include "foundation/files/file_system.h"
#include "foundation/text/format.h"

#include <cerrno>
#include <cstdlib>
#include <cstring>
#include <fcntl.h>
#include <filesystem>
#include <sys/file.h>
#include <sys/stat.h>
#include <unistd.h>

namespace {
std::string Home() {
    const char* home = std::getenv("HOME");
    return home && *home ? home : "/tmp";
}

// A folder that the environment may name.
std::string UsualPlace(const char* name, const char* belowHome) {
    const char* place = std::getenv(name);
    return place && *place == '/' ? place : Home() + belowHome;
}
}  // namespace

FileRoots FileRoots::For(const std::string& game, const std::string& dataFolder) {
    std::error_code none;
    const auto program = std::filesystem::read_symlink("/proc/self/exe", none).parent_path();
    FileRoots roots{.configuration = UsualPlace("XDG_CONFIG_HOME", "/.config") + '/' + game,
                    .content = program / "content",
                    .program = program};
    if (dataFolder.empty()) {
        roots.data = UsualPlace("XDG_DATA_HOME", "/.local/share") + '/' + game;
        roots.cache = UsualPlace("XDG_CACHE_HOME", "/.cache") + '/' + game;
    } else {
        roots.data = std::filesystem::absolute(dataFolder, none);
        roots.cache = roots.data + "/cache";
    }
    return roots;
}

std::expected<void, std::string> MakePrivateFolder(const std::string& folder) {
    if (FileSystem::DirectoryExists(folder)) return {};
    if (auto made = FileSystem::CreateDirectory(folder); !made) return made;
    if (chmod(folder.c_str(), 0700) == 0) return {};
    return std::unexpected(
        Format("Can't close \"{0}\" to others: {1}", folder, std::strerror(errno)));
}

static int OpenLock(const std::string& file) {
    const int handle = open(file.c_str(), O_RDWR | O_CREAT | O_CLOEXEC, 0600);
    if (handle >= 0) return handle;
    const int error = errno;
    const int readable = open(file.c_str(), O_RDONLY | O_CLOEXEC);  // the folder is write-protected
    errno = error;
    return readable;
}

std::expected<FolderLock, std::string> FolderLock::Take(const std::string& folder) {
    if (auto made = MakePrivateFolder(folder); !made)
        return std::unexpected(std::move(made.error()));
    const int handle = OpenLock(folder + "/lock");
    if (handle >= 0 && flock(handle, LOCK_EX | LOCK_NB) == 0) return FolderLock(folder, handle);
    const int error = errno;
    if (handle >= 0) close(handle);
    return std::unexpected(
        error == EWOULDBLOCK
            ? Format("The game runs already with the data in \"{0}\"; --data names another folder",
                     folder)
            : Format("Can't use the folder \"{0}\": {1}", folder, std::strerror(error)));
}

bool FolderLock::IsTaken(const std::string& folder) {
    const int handle = open((folder + "/lock").c_str(), O_RDONLY | O_CLOEXEC);
    if (handle < 0) return false;
    const bool isTaken = flock(handle, LOCK_EX | LOCK_NB) != 0 && errno == EWOULDBLOCK;
    close(handle);
    return isTaken;
}

void FolderLock::Renew() {
    struct stat facts {};
    if (fstat(handle_, &facts) == 0 && facts.st_nlink > 0) return;
    if (auto renewed = Take(folder_)) std::swap(handle_, renewed->handle_);
}

FolderLock::~FolderLock() {
    if (handle_ >= 0) close(handle_);
}
