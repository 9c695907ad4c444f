/*
 * Keeps the known level databases in order of registration and finds them by id or dashboard name
 * with a linear search. Ids are unique because Register ignores a repeated one; for equal
 * dashboard names, the first registered wins.
 */
#include "LevelAssetDatabaseInfo.h"

#include <algorithm>

static const LevelAssetDatabaseInfo* FindInfo(const std::deque<LevelAssetDatabaseInfo>& all,
                                              std::string LevelAssetDatabaseInfo::* member,
                                              const std::string& value) {
    const auto found = std::ranges::find(all, value, member);
    return found == all.end() ? nullptr : &*found;
}

void AvailableLevelAssetDatabaseInfo::Register(LevelAssetDatabaseInfo info) {
    if (GetDatabaseInfo(info.databaseId)) return;
    // Appending to a deque doesn't move its elements, so pointers returned earlier stay valid.
    databaseInfos_.push_back(std::move(info));
    // Raised after the entry is stored, because listeners look it up by this id. `info` has been
    // moved from, so the id comes from the stored copy.
    DatabaseWithIdWasRegistered.Raise(databaseInfos_.back().databaseId);
}

const LevelAssetDatabaseInfo* AvailableLevelAssetDatabaseInfo::GetDatabaseInfo(
    const std::string& databaseId) const {
    return FindInfo(databaseInfos_, &LevelAssetDatabaseInfo::databaseId, databaseId);
}

const LevelAssetDatabaseInfo* AvailableLevelAssetDatabaseInfo::GetDatabaseInfoFromDashboardName(
    const std::string& name) const {
    return FindInfo(databaseInfos_, &LevelAssetDatabaseInfo::dashboardName, name);
}

std::vector<std::string> AvailableLevelAssetDatabaseInfo::AvailableDatabaseIds() const {
    std::vector<std::string> ids;
    for (const LevelAssetDatabaseInfo& info : databaseInfos_) ids.push_back(info.databaseId);
    return ids;
}
