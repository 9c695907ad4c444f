// A file or folder that belongs to this user. It is opened before it is looked at, so nobody puts
// another one, or a link, in its place meanwhile.
#pragma once
#include <fcntl.h>
#include <string>
#include <utility>

class OwnFile {
public:
    // The way there may lead over links, its end may not be one.
    explicit OwnFile(const std::string& path) : OwnFile(AT_FDCWD, path) {}
    OwnFile(OwnFile&& other) noexcept : handle_(std::exchange(other.handle_, -1)) {}
    ~OwnFile();
    OwnFile In(const std::string& name) const { return {handle_, name}; }  // one below this folder

    explicit operator bool() const { return handle_ >= 0; }
    bool MayOthersWrite() const;
    std::string Path() const;  // leads here, whatever becomes of the name
    void CloseToOthers() const;

private:
    OwnFile(int folder, const std::string& name);
    int handle_;
};

// What earlier versions have left open to others, in the data folder and the cache. Since then all
// that the program makes is for its owner alone. A data folder that somebody has named may hold
// other things as well: those, and itself, stay as they are.
void CloseFilesOfBefore();
