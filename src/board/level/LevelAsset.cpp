/*
 * Loads a level when it's first needed and keeps it, turning to a second source if the first fails
 * or the caller rejects it. Asking for the hash can start the same loading.
 */
#include "LevelAsset.h"

#include "LevelData.h"
#include "foundation/collections/contains.h"
#include "foundation/files/hash.h"
#include "foundation/log/log.h"

static constexpr LogCategory levelAssets{"LevelAssets"};

std::shared_ptr<const LevelData> LevelAsset::LevelData() const {
    if (levelData_) return levelData_;
    auto read = Read();
    while (!read) {
        Log::Error(levelAssets, "Level \"{0}\" can't be read: {1}", name_, read.error());
        if (!UseFallback()) return nullptr;
        read = Read();
    }
    (*read)->name = name_;
    return levelData_ = std::move(*read);
}

// Moves the second source into the first one's place and empties it, so another call returns false
// and the loop in LevelData ends. The hash and the level go too, because they belong to the
// replaced text.
bool LevelAsset::UseFallback() const {
    if (!readFallback_) return false;
    readDocument_ = std::exchange(readFallback_, {});
    contentHash_.clear();
    levelData_.reset();
    return true;
}

std::expected<std::shared_ptr<LevelData>, std::string> LevelAsset::Read() const {
    if (!readDocument_ && levelDataJSON_.empty()) return std::make_shared<::LevelData>();
    const auto text = readDocument_ ? readDocument_() : levelDataJSON_;
    if (!text) return std::unexpected(text.error());
    // Done before parsing, so even text that then fails to parse has a hash.
    if (contentHash_.empty()) contentHash_ = ToHex(ComputeHash(HashKind::Md5, *text));
    return ::LevelData::Read(*text);
}

const std::string& LevelAsset::ContentHash() const {
    if (contentHash_.empty()) LevelData();
    return contentHash_;
}

bool LevelAsset::HasTag(std::string_view tag) const { return Contains(tags_, tag); }

std::vector<std::string> LevelAsset::Tags() const {
    std::vector<std::string> tags = tags_;
    std::erase(tags, "");
    return tags;
}
