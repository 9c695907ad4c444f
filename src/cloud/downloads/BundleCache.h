// The archives that were fetched, as files in the cache folder. Their names carry the hash of what
// is inside: whoever knows the name knows the content, wherever it came from.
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
    static constexpr int daysWithoutUse = 28;  // then a file goes

    BundleCache() : BundleCache(fileRoots.cache + "/archives") {}
    explicit BundleCache(std::string folder) : folder_(std::move(folder)) {}

    const std::string& Folder() const { return folder_; }
    bool IsCached(std::string_view filename) const;
    // A damaged file goes, and there is none, as if it had never been fetched. The first time in
    // each run all of it is compared with its name. One that was packed otherwise stays unread.
    std::shared_ptr<IAssetBundle> Open(const std::string& filename);

    // In two steps. The first one takes its time on the disk and works in any thread: it says what
    // is wrong, or nothing when all of the file is there.
    static std::string Write(const std::string& folder, const std::string& filename,
                             std::string_view bytes);
    void Add(const std::string& filename);

    void Forget(const std::string& filename);
    void Clear();

    std::uint64_t Changes() const { return changes_; }

private:
    using Names = std::unordered_set<std::string>;
    Names& Files() const;  // the folder is read once
    bool IsSound(const std::string& filename);
    std::string PathOf(const std::string& filename) const { return folder_ + '/' + filename; }

    const std::string folder_;
    mutable std::optional<Names> files_;
    Names sound_;  // of them, as far as this run has looked
    std::uint64_t changes_ = 0;
};
