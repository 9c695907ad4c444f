/*
 * Works out which areas of the map are locked or new and sorts them by their earliest episode. The
 * list is built on the first request and kept until the progression model reports that its cache
 * was cleared. Both lookups go through that list, so they build it too if needed.
 */
#include "StoryMapAreaModel.h"

#include "story/episodes/model/IEpisodeProgressionModel.h"

#include <algorithm>
#include <limits>

StoryMapAreaModel::StoryMapAreaModel(const IMapAreaDatabaseProvider& databaseProvider,
                                     IEpisodeProgressionModel& progressionModel)
    : databaseProvider_(databaseProvider),
      progressionModel_(progressionModel),
      cacheCleared_(
          progressionModel.ProgressionModelCacheCleared.Connect([this] { ClearCache(); })) {}

const std::vector<StoryMapArea>& StoryMapAreaModel::GetStoryMapAreas() {
    // Empty means "not built yet". The returned reference stays, but its entries go when the cache
    // is cleared.
    if (!storyMapAreas_.empty()) return storyMapAreas_;
    const auto progression = progressionModel_.GetProgression();
    std::vector<std::pair<int, StoryMapArea>> areas;
    for (const MapAreaInfo& info : databaseProvider_.GetLoadedDatabase().mapAreaInfos) {
        // An area without episodes keeps this value, so it comes last, and it also stays locked.
        // Episodes with the indices 7 and 3 give 3.
        int first = std::numeric_limits<int>::max();
        StoryMapArea area{&info, true, false};
        for (const std::string& id : info.episodePinIds) {
            first = std::min(first, progressionModel_.GetOrderedIndex(id));
            if (!progressionModel_.IsEpisodeUnlocked(id)) continue;
            area.IsLocked = false;
            if (!progression->IsEpisodeUnlocked(id) && !progression->IsEpisodeCompleted(id))
                area.IsNew = true;
        }
        areas.emplace_back(first, area);
    }
    // Stable, so areas with the same first index keep the order of the database.
    std::ranges::stable_sort(areas, {}, &std::pair<int, StoryMapArea>::first);
    for (const auto& [first, area] : areas) storyMapAreas_.push_back(area);
    return storyMapAreas_;
}

const MapAreaInfo* StoryMapAreaModel::GetMapAreaInfoByMapId(std::string_view mapId) {
    for (const StoryMapArea& area : GetStoryMapAreas())
        if (area.MapAreaInfo->areaName == mapId) return area.MapAreaInfo;
    return nullptr;
}

const MapAreaInfo* StoryMapAreaModel::GetMapAreaInfoByEpisodeId(const std::string& episodeId) {
    for (const StoryMapArea& area : GetStoryMapAreas())
        if (std::ranges::count(area.MapAreaInfo->episodePinIds, episodeId)) return area.MapAreaInfo;
    return nullptr;
}
