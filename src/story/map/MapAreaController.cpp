/*
 * Loads one area of the map and puts a pin at each location whose episode exists. The look of a
 * pin comes from two sources: the progression model, which knows the present state, and the result
 * passed to Initialize, which is older. Initialize must come before loading, because CreatePin
 * reads that result without checking for null. Presses on pins are passed on through
 * MapPinPressed.
 */
#include "MapAreaController.h"

#include "StoryMapPin.h"
#include "engine/assets/asset_loader.h"
#include "foundation/log/log.h"
#include "story/episodes/model/IEpisodeModel.h"
#include "story/episodes/model/IEpisodeProgressionModel.h"
#include "story/episodes/view/EpisodeTextures.h"
#include "story/rendering/textures/TextureWidget.h"

#include <algorithm>

static constexpr LogCategory storyMapLog{"StoryMap"};

void MapAreaController::Initialize(std::string currentEpisodeId,
                                   std::shared_ptr<const EpisodeProgressionResult> progression) {
    currentEpisodeId_ = std::move(currentEpisodeId);
    progression_ = std::move(progression);
}

Routine MapAreaController::LoadMapAreaInParent(std::string areaId, Ref<Node> parent) {
    EnumeratorResult<Ref<MapArea>> result;
    co_yield mapAreaLoader_.LoadMapArea(areaId, parent, result);
    mapArea_ = result.value;
    if (mapArea_)
        UpdateMapPins();
    else
        Log::Error(storyMapLog, "The map area \"{0}\" can't be loaded", areaId);
}

void MapAreaController::UpdateMapPins() {
    // Drops the connections to pins of an area loaded before.
    pressed_.clear();
    const std::vector<std::string> next = progressionModel_.GetNextEpisodesIds();
    for (const StoryMapPinLocation* const location : mapArea_->PinLocations()) {
        // A location without an episode gets no pin and no warning.
        if (location->EpisodeId().empty()) continue;
        if (episodeModel_.GetEpisodeFromId(location->EpisodeId()))
            CreatePin(*location, next);
        else
            Log::Warning(storyMapLog, "The map has a pin for \"{0}\", but there is no such episode",
                         location->EpisodeId());
    }
}

void MapAreaController::CreatePin(const StoryMapPinLocation& location,
                                  const std::vector<std::string>& next) {
    const std::string& id = location.EpisodeId();
    const bool isCompleted = progression_->IsEpisodeCompleted(id);
    const bool isUnlocked = progressionModel_.IsEpisodeUnlocked(id);
    const bool isNext = std::ranges::count(next, id) > 0;
    auto& pin = Assets::Create<StoryMapPin>(StoryMapPin::path, location.Owner());
    pin.Owner().name = id;
    pin.EpisodeId = id;
    pin.IconWidget().SetTextureId(EpisodeTextureDatabase::GetTabButtonTexture(id));
    pin.SetSelected(id == currentEpisodeId_);
    pin.SetCompleted(isCompleted);
    pin.SetLocked(!isUnlocked, !isNext);
    // True for an episode that is unlocked now but was neither unlocked nor completed in the older
    // result, in other words one that has opened since.
    pin.SetHasAction(isUnlocked && !progression_->IsEpisodeUnlocked(id) && !isCompleted);
    // The next episode can be pressed even while it is locked. A locked episode that isn't next
    // can't.
    pin.SetButtonEnabled(isUnlocked || isNext);
    pressed_.push_back(pin.ButtonPressed.Connect(
        [this](const std::string& episodeId) { MapPinPressed.Raise(episodeId); }));
}

void MapAreaController::Destroy() {
    pressed_.clear();
    // The member is emptied first, so HasMapArea() is already false during the destruction, and a
    // second call does nothing.
    if (const Ref<MapArea> area = std::exchange(mapArea_, {})) area->Owner().Destroy();
}
