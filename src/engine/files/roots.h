// The folders for the program's files. If a name comes from outside, use FileDirectory, which
// refuses names that lead out of a folder.
#pragma once
#include <expected>
#include <string>
#include <string_view>
#include <utility>

struct FileRoots {
    std::string data;           // the player's
    std::string cache;          // may be deleted at any time
    std::string configuration;  // the user's; only in the data folder if there is no other place
    std::string content;        // shipped with the program, read-only
    std::string program;

    // The usual folders of this machine. If a data folder is given, data and cache are in there.
    // "data" is empty if none is given and there is neither a home folder nor XDG_DATA_HOME.
    static FileRoots For(const std::string& game, const std::string& dataFolder);
};

inline FileRoots fileRoots;

std::string HomeFolder();  // of the user; empty if there is none

// Creates a folder that only its owner may open. An existing folder stays as it is.
std::expected<void, std::string> MakePrivateFolder(const std::string& folder);

// True if the folder, or a link at this path, belongs to another user. That user could put links
// there that make this program read or delete any file of the user who runs it. Root doesn't count:
// it needs no such links, and shared disks often belong to it.
bool BelongsToOtherUser(const std::string& path);

// A lock on a folder or on a file in it. It ends with the process, even if that crashes. The folder
// is created if necessary.
class FolderLock {
public:
    // While the lock exists, no other running game can use the folder.
    static std::expected<FolderLock, std::string> Acquire(const std::string& folder);
    // Locks a file in the folder, after waiting for any other process that has locked it. This
    // works even if the folder itself is locked.
    static std::expected<FolderLock, std::string> WaitForLock(const std::string& folder,
                                                              std::string_view file);
    static bool IsLocked(const std::string& folder);  // by a running program
    FolderLock(FolderLock&& other) noexcept
        : folder_(std::move(other.folder_)), handle_(std::exchange(other.handle_, -1)) {}
    ~FolderLock();

    // If the lock file was deleted, for example with its folder, creates and locks it again.
    void Renew();

private:
    static std::expected<FolderLock, std::string> Lock(const std::string& folder,
                                                       std::string_view file, int how);
    FolderLock(std::string folder, int handle) : folder_(std::move(folder)), handle_(handle) {}
    std::string folder_;
    int handle_;
};

// Locks the data folder. Also fails if the data, cache or configuration folder belongs to another
// user.
std::expected<FolderLock, std::string> LockDataFolder(const FileRoots& roots);
