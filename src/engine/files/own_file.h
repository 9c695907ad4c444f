// A file or folder that belongs to this user. It's opened before it's checked, so that nobody can
// put another one, or a link, in its place in between.
#pragma once
#include <fcntl.h>
#include <string>
#include <utility>

class OwnFile {
public:
    // The path may lead through links, but its last part must not be one.
    explicit OwnFile(const std::string& path) : OwnFile(AT_FDCWD, path) {}
    OwnFile(OwnFile&& other) noexcept : handle_(std::exchange(other.handle_, -1)) {}
    ~OwnFile();
    OwnFile In(const std::string& name) const { return {handle_, name}; }  // a file in this folder

    explicit operator bool() const { return handle_ >= 0; }
    bool MayOthersWrite() const;
    std::string Path() const;  // stays valid if the file is renamed
    void MakePrivate() const;

private:
    OwnFile(int folder, const std::string& name);
    int handle_;
};

// Removes other users' access to the program's files. Earlier versions left some of them open, and
// files lose their permissions if they come from another machine on a USB stick. The data folder
// itself and anything else in it stay as they are, because the user may have chosen a folder that
// is also used for other things.
void MakeOldFilesPrivate();
