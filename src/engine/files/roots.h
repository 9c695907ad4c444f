// The places where the program's files live. FileDirectory keeps names inside of them.
#pragma once
#include <expected>
#include <string>
#include <string_view>
#include <utility>

struct FileRoots {
    std::string data;           // the player's
    std::string cache;          // may be deleted at any time
    std::string configuration;  // the user's, whatever the data folder
    std::string content;        // shipped, only read
    std::string program;

    // The usual places of this machine. Data and cache go below the data folder, where one is
    // named. Without one and without a home there is no place for data.
    static FileRoots For(const std::string& game, const std::string& dataFolder);
};

inline FileRoots fileRoots;

std::string HomeFolder();  // of the user; empty if there is none

// For its owner alone; one that is there stays as it is.
std::expected<void, std::string> MakePrivateFolder(const std::string& folder);

// Also by a link of theirs. In there, links could lead to any file of this user, to be read or
// deleted. Root needs none, and shared disks often belong to it.
bool IsOfSomebodyElse(const std::string& path);

// While it lives, no other program writes to the folder. It goes with the process, however that
// ends. A folder that isn't there is made.
class FolderLock {
public:
    static std::expected<FolderLock, std::string> Take(const std::string& folder);
    // Waits until nobody else has this file of the folder. The folder itself may be taken.
    static std::expected<FolderLock, std::string> AwaitTurn(const std::string& folder,
                                                            std::string_view file);
    static bool IsTaken(const std::string& folder);  // by a program that runs
    FolderLock(FolderLock&& other) noexcept
        : folder_(std::move(other.folder_)), handle_(std::exchange(other.handle_, -1)) {}
    ~FolderLock();

    // Somebody may have deleted the folder: then it is made and locked anew.
    void Renew();

private:
    static std::expected<FolderLock, std::string> Lock(const std::string& folder,
                                                       std::string_view file, int how);
    FolderLock(std::string folder, int handle) : folder_(std::move(folder)), handle_(handle) {}
    std::string folder_;
    int handle_;
};

// For a program that uses all of these places: none of them may belong to somebody else.
std::expected<FolderLock, std::string> TakeData(const FileRoots& roots);
