#include "BundleCache.h"

#include "engine/assets/asset_loader.h"
#include "engine/files/archive.h"
#include "foundation/files/file_system.h"
#include "foundation/log/log.h"
#include "foundation/time/calendar_clock.h"

#include <ctime>
#include <fcntl.h>
#include <sys/stat.h>

namespace {
constexpr LogCategory bundleCache{"AssetBundleCache"};

std::time_t Now() { return std::time(nullptr) + CalendarOffset::Get().Seconds(); }

// Checks the time of the last access, which MarkAsUsed sets.
bool IsOutdated(const std::string& path) {
    struct stat facts{};
    return stat(path.c_str(), &facts) == 0 &&
           Now() - facts.st_atim.tv_sec > BundleCache::maxUnusedDays * 86400;
}

void MarkAsUsed(const std::string& path) {
    const timespec now{Now(), 0}, asItIs{0, UTIME_OMIT};
    const timespec times[] = {now, asItIs};
    utimensat(AT_FDCWD, path.c_str(), times, 0);
}
}  // namespace

BundleCache::FileNames& BundleCache::Files() const {
    if (files_) return *files_;
    files_.emplace();
    for (std::string& name :
         FileSystem::EnumerateFiles(folder_, "*", FileSystem::PathMode::NameOnly,
                                    FileSystem::SearchOption::TopDirectoryOnly)) {
        const std::string path = PathOf(name);
        if (name.ends_with(Archive::extension) && !IsOutdated(path))
            files_->insert(std::move(name));
        // Outdated files, and incomplete ones that a killed process has left under a longer name.
        else if (name.contains(Archive::extension))
            (void)FileSystem::DeleteFile(path);
    }
    return *files_;
}

bool BundleCache::IsCached(std::string_view filename) const {
    return Files().contains(std::string(filename));
}

// Checks the whole file. Opening an archive only checks the list at its start, so a wrong byte
// after that could crash the game later.
bool BundleCache::IsIntact(const std::string& filename) {
    if (intactFiles_.contains(filename)) return true;
    const auto bytes = FileSystem::ReadAllBytes(PathOf(filename));
    return bytes && MatchesHashInName(filename, *bytes) && intactFiles_.insert(filename).second;
}

std::shared_ptr<IAssetBundle> BundleCache::Open(const std::string& filename) {
    if (!IsCached(filename)) return nullptr;
    const std::string path = PathOf(filename);
    auto bundle = IsIntact(filename) ? OpenArchive(path) : std::unexpected(path + " is damaged");
    if (bundle) {
        MarkAsUsed(path);
        return std::move(*bundle);
    }
    // If the file is undamaged, it was packed for another version of the game. It's kept, because
    // fetching it again would bring the same file.
    const bool isOfOthers = intactFiles_.erase(filename) && IsIntact(filename);
    Log::Warning(bundleCache, "{0}{1}", bundle.error(), isOfOthers ? "" : ". It is deleted");
    if (!isOfOthers) Delete(filename);
    return nullptr;
}

std::string BundleCache::Write(const std::string& folder, const std::string& filename,
                               std::string_view bytes) {
    if (!MatchesHashInName(filename, bytes))
        return Format("{0} doesn't match the hash in its name, so it's damaged", filename);
    const auto written = FileSystem::WriteAllBytes(folder + '/' + filename, bytes);
    return written ? "" : written.error();
}

void BundleCache::Add(const std::string& filename) {
    MarkAsUsed(PathOf(filename));
    Files().insert(filename);
    intactFiles_.insert(filename);
    ++changeCount_;
}

void BundleCache::Delete(const std::string& filename) {
    (void)FileSystem::DeleteFile(PathOf(filename));
    Files().erase(filename);
    intactFiles_.erase(filename);
    ++changeCount_;
}

void BundleCache::Clear() {
    (void)FileSystem::DeleteDirectory(folder_, FileSystem::Contents::DeleteToo);
    files_.emplace();
    intactFiles_.clear();
    ++changeCount_;
}
