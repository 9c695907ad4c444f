// The places where the program's files live. FileDirectory keeps names inside of them.
#pragma once
#include <expected>
#include <string>

struct FileRoots {
    std::string data;           // the player's
    std::string cache;          // may be deleted at any time
    std::string configuration;  // the user's, whatever the data folder
    std::string content;        // shipped, only read
    std::string program;

    // The usual places of this machine. Data and cache go below the data folder, where one is
    // named.
    static FileRoots For(const std::string& game, const std::string& dataFolder);
};

inline FileRoots fileRoots;

// While it lives, no other program writes to the folder. It goes with the process, however that
// ends. A folder that isn't there is made for its owner alone.
class FolderLock {
public:
    static std::expected<FolderLock, std::string> Take(const std::string& folder);
    FolderLock(FolderLock&& other) noexcept : handle_(other.handle_) { other.handle_ = -1; }
    ~FolderLock();

private:
    explicit FolderLock(int handle) : handle_(handle) {}
    int handle_;
};
