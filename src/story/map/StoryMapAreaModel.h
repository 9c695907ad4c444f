// The areas of the map, in the order in which players reach them.
#pragma once
#include "MapAreas.h"
#include "foundation/events/event.h"

struct IEpisodeProgressionModel;

struct StoryMapArea {
    const struct MapAreaInfo* MapAreaInfo;
    bool IsLocked = false;  // none of its episodes can be played
    bool IsNew = false;     // one of them can begin now
};

class StoryMapAreaModel {
public:
    StoryMapAreaModel(const IMapAreaDatabaseProvider& databaseProvider,
                      IEpisodeProgressionModel& progressionModel);

    // Cached until the progression changes.
    const std::vector<StoryMapArea>& GetStoryMapAreas();
    const MapAreaInfo* GetMapAreaInfoByMapId(std::string_view mapId);            // or null
    const MapAreaInfo* GetMapAreaInfoByEpisodeId(const std::string& episodeId);  // or null
    void ClearCache() { storyMapAreas_.clear(); }

private:
    const IMapAreaDatabaseProvider& databaseProvider_;
    const IEpisodeProgressionModel& progressionModel_;
    std::vector<StoryMapArea> storyMapAreas_;
    const Connection cacheCleared_;
};
