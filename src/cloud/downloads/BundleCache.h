// Keeps fetched archives as files in the cache folder. Each name contains the hash of the contents,
// so files with the same name are the same, wherever they came from.
#pragma once
#include "engine/files/roots.h"

#include <cstdint>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <unordered_set>

struct IAssetBundle;

class BundleCache {
public:
    static constexpr int maxUnusedDays = 28;  // then the file is deleted

    BundleCache() : BundleCache(fileRoots.cache + "/archives") {}
    explicit BundleCache(std::string folder) : folder_(std::move(folder)) {}

    const std::string& Folder() const { return folder_; }
    bool IsCached(std::string_view filename) const;
    // Null if the file isn't cached, is damaged (it's then deleted) or has a format that this
    // version can't read. In each run, the whole file is checked once against the hash in its name.
    std::shared_ptr<IAssetBundle> Open(const std::string& filename);

    // To add a file, call Write, then Add. Write takes time, so it may run on any thread. It
    // returns an error, or an empty string if the whole file was written.
    static std::string Write(const std::string& folder, const std::string& filename,
                             std::string_view bytes);
    void Add(const std::string& filename);

    void Delete(const std::string& filename);
    void Clear();

    std::uint64_t CountChanges() const { return changeCount_; }

private:
    using FileNames = std::unordered_set<std::string>;
    FileNames& Files() const;  // the folder is read once
    bool IsIntact(const std::string& filename);
    std::string PathOf(const std::string& filename) const { return folder_ + '/' + filename; }

    const std::string folder_;
    mutable std::optional<FileNames> files_;
    FileNames intactFiles_;  // files that were checked in this run
    std::uint64_t changeCount_ = 0;
};
