#include "own_file.h"

#include "roots.h"

#include <filesystem>
#include <sys/stat.h>
#include <unistd.h>

static mode_t PermissionsOf(int handle) {
    struct stat facts{};
    return fstat(handle, &facts) == 0 ? facts.st_mode : 0;
}

OwnFile::OwnFile(int folder, const std::string& name)
    : handle_(openat(folder, name.c_str(), O_PATH | O_NOFOLLOW | O_CLOEXEC)) {
    struct stat facts{};
    const bool isOwn = handle_ >= 0 && fstat(handle_, &facts) == 0 && facts.st_uid == geteuid() &&
                       (S_ISREG(facts.st_mode) || S_ISDIR(facts.st_mode));
    if (handle_ >= 0 && !isOwn) close(std::exchange(handle_, -1));
}

OwnFile::~OwnFile() {
    if (handle_ >= 0) close(handle_);
}

bool OwnFile::MayOthersWrite() const { return PermissionsOf(handle_) & (S_IWGRP | S_IWOTH); }

std::string OwnFile::Path() const { return "/proc/self/fd/" + std::to_string(handle_); }

void OwnFile::MakePrivate() const {
    chmod(Path().c_str(), PermissionsOf(handle_) & (S_ISVTX | S_IRWXU));
}

// ---------------------------------------------------------------- from earlier versions
static void MakeAllPrivate(const std::string& path) {
    namespace fs = std::filesystem;
    const auto closeOne = [](const fs::path& one) {
        std::error_code error;
        const fs::perms open = fs::perms::group_all | fs::perms::others_all;
        const fs::file_status status = fs::symlink_status(one, error);
        if (fs::is_symlink(status) || (status.permissions() & open) == fs::perms::none) return;
        if (const OwnFile own{one}) own.MakePrivate();
    };
    std::error_code error;
    if (!fs::exists(fs::symlink_status(path, error))) return;
    closeOne(path);
    for (fs::recursive_directory_iterator entry(path, error), end; !error && entry != end;
         entry.increment(error))
        closeOne(entry->path());
}

// Includes the copies of saves, such as "preferences.1.damaged1".
static void MakeSavesPrivate() {
    std::error_code error;
    for (std::filesystem::directory_iterator file(fileRoots.data, error), end;
         !error && file != end; file.increment(error)) {
        const std::string name = file->path().filename();
        if (name.starts_with("preferences.1") || name.starts_with("preferences.2"))
            MakeAllPrivate(file->path());
    }
}

void MakeOldFilesPrivate() {
    for (const char* const name :
         {"CrashAttachments", "KorvaneAnalytics", "Recordings", "UserSettingsExport.json", "Vigilo",
          "crashes", "notices", "profile.raw", "service.db", "service.db-shm", "service.db-wal",
          "service.db.damaged", "simulated-store", "storage"})
        MakeAllPrivate(fileRoots.data + "/" + name);
    MakeSavesPrivate();
    MakeAllPrivate(fileRoots.cache);
    MakeAllPrivate(fileRoots.configuration);
}
