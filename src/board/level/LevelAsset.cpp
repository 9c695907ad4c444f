#include "LevelAsset.h"

#include "LevelData.h"
#include "foundation/log/log.h"

#include <algorithm>

static constexpr LogCategory levelAssets{"LevelAssets"};

std::shared_ptr<const LevelData> LevelAsset::LevelData() const {
    if (levelData_) return levelData_;
    if (levelDataJSON_.empty()) return levelData_ = std::make_shared<::LevelData>();
    auto read = ::LevelData::Read(levelDataJSON_);
    if (!read) {
        Log::Error(levelAssets, "Level \"{0}\" can't be read: {1}", name_, read.error());
        return nullptr;
    }
    (*read)->name = name_;
    levelData_ = std::move(*read);
    return levelData_;
}

bool LevelAsset::HasTag(std::string_view tag) const {
    return std::ranges::find(tags_, tag) != tags_.end();
}

std::vector<std::string> LevelAsset::Tags() const {
    std::vector<std::string> tags = tags_;
    std::erase(tags, "");
    return tags;
}
