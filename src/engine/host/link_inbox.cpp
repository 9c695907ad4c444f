#include "link_inbox.h"

#include "engine/files/roots.h"
#include "foundation/files/file_system.h"
#include "foundation/text/strings.h"

#include <fcntl.h>
#include <sys/file.h>
#include <sys/stat.h>
#include <tuple>
#include <unistd.h>

namespace {
std::string LinksFile(const std::string& dataFolder) { return dataFolder + "/link"; }
std::string WindowFile(const std::string& dataFolder) { return dataFolder + "/window"; }

// Opens and locks a file. ReadAndClear also deletes the file under this lock, so no line gets lost
// between reading and deleting.
class LockedFile {
public:
    LockedFile(const std::string& path, int flags) {
        do {
            if (handle_ >= 0) close(handle_);
            handle_ = open(path.c_str(), flags | O_CLOEXEC, 0600);
            if (handle_ < 0) return;
            flock(handle_, LOCK_EX);
        } while (IsDeleted());
    }
    ~LockedFile() {
        if (handle_ >= 0) close(handle_);
    }
    LockedFile(const LockedFile&) = delete;

    explicit operator bool() const { return handle_ >= 0; }
    bool Add(const std::string& line) const {
        return write(handle_, line.data(), line.size()) == ssize_t(line.size());
    }

private:
    bool IsDeleted() const {
        struct stat facts{};
        return fstat(handle_, &facts) == 0 && facts.st_nlink == 0;
    }
    int handle_ = -1;
};

bool AddLine(const std::string& dataFolder, const std::string& line) {
    const LockedFile file(LinksFile(dataFolder), O_WRONLY | O_APPEND | O_CREAT);
    return file && file.Add(line + '\n');
}
}  // namespace

LinkInbox::LinkInbox(const std::string& dataFolder, bool hasWindow)
    : links_(LinksFile(dataFolder)), window_(WindowFile(dataFolder)) {
    ReadAndClear();
    if (hasWindow)
        std::ignore = FileSystem::WriteAllBytes(window_, "");
    else
        std::ignore = FileSystem::DeleteFile(window_);
}

LinkInbox::~LinkInbox() { std::ignore = FileSystem::DeleteFile(window_); }

LinkInbox::Arrived LinkInbox::ReadAndClear() {
    if (!FileSystem::FileExists(links_)) return {};
    const LockedFile file(links_, O_RDWR);
    const auto text = FileSystem::ReadAllText(links_);
    // If the file can't be deleted, its links are ignored, or they would arrive again and again.
    if (!FileSystem::DeleteFile(links_) || !text) return {};
    Arrived arrived{.raisesWindow = true, .links = {}};
    for (const std::string_view line : Split(*text, '\n'))
        if (!line.empty()) arrived.links.emplace_back(line);
    return arrived;
}

bool LinkInbox::Send(const std::string& dataFolder, const std::string& link) {
    return FolderLock::IsLocked(dataFolder) && AddLine(dataFolder, link);
}

bool LinkInbox::RaiseWindow(const std::string& dataFolder) {
    return FileSystem::FileExists(WindowFile(dataFolder)) && Send(dataFolder, "");
}
