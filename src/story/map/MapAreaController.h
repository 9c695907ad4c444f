// Shows an area of the map with a pin for each of its episodes.
#pragma once
#include "MapAreas.h"
#include "foundation/events/event.h"

#include <memory>

struct EpisodeProgressionResult;
struct IEpisodeModel;
struct IEpisodeProgressionModel;

class MapAreaController {
public:
    MapAreaController(IMapAreaLoader& mapAreaLoader, const IEpisodeModel& episodeModel,
                      const IEpisodeProgressionModel& progressionModel)
        : mapAreaLoader_(mapAreaLoader),
          episodeModel_(episodeModel),
          progressionModel_(progressionModel) {}

    Event<const std::string& /*episodeId*/> MapPinPressed;

    void Initialize(std::string currentEpisodeId,
                    std::shared_ptr<const EpisodeProgressionResult> progression);
    Routine LoadMapAreaInParent(std::string areaId, Ref<Node> parent);
    bool HasMapArea() const { return bool(mapArea_); }  // false unless it's loaded
    void Destroy();

private:
    void UpdateMapPins();
    void CreatePin(const StoryMapPinLocation& location, const std::vector<std::string>& next);

    IMapAreaLoader& mapAreaLoader_;
    const IEpisodeModel& episodeModel_;
    const IEpisodeProgressionModel& progressionModel_;
    std::string currentEpisodeId_;
    std::shared_ptr<const EpisodeProgressionResult> progression_;  // from when the map was opened
    Ref<MapArea> mapArea_;
    std::vector<Connection> pressed_;
};
