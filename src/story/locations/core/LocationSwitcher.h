// Moves the story from place to place. Loads all scenes of the new place's collection (those of its
// episode, or the shared ones), and unloads those that only the old one needed.
#pragma once
#include "story/locations/ILocationSwitcher.h"
#include "story/locations/ILocationSwitcherEvents.h"

struct IBundledShaderMaterialPatcher;
struct ISceneLoaderCache;
struct ISceneLoaderEvents;

namespace LocationSwitchSolver {
// Compares the scenes of the collections that the places belong to. Null has no scenes.
LocationSwitchSolverResult Solve(const Location* oldLocation, const Location* newLocation);
}  // namespace LocationSwitchSolver

class LocationSwitcher final : public ILocationSwitcher {
public:
    LocationSwitcher(ISceneLoaderCache& loaderCache, ILocationSwitcherEvents& switcherEvents,
                     ISceneLoaderEvents& loaderEvents, IBundledShaderMaterialPatcher& patcher)
        : loaderCache_(loaderCache),
          switcherEvents_(switcherEvents),
          loaderEvents_(loaderEvents),
          patcher_(patcher) {}

    const Location* CurrentLocation() const override { return location_; }
    const Location* SecondaryLocation() const override { return secondaryLocation_; }
    bool IsSwitching() const override { return runningSwitches_ > 0; }
    Node* CurrentVellumScene() const override { return SceneOf(location_); }
    Node* SecondaryLocationVellumScene() const override { return SceneOf(secondaryLocation_); }

    Routine SwitchLocation(const Location* location, DoTransitions doTransitions,
                           std::function<void(float)> onProgress) override;
    Routine SetSecondaryLocation(const Location* newSecondaryLocation) override;
    void DisableSecondaryLocation() override;

private:
    Node* SceneOf(const Location* location) const;  // null unless it's loaded
    void FindScenes(LocationSwitcherEventData& eventData) const;
    Routine LoadScenes(std::vector<std::string> scenes, std::string wanted,
                       std::function<void(float)> onProgress) const;
    LocationSwitcherEventData CreateSecondaryEventData(const Location* location) const;

    ISceneLoaderCache& loaderCache_;
    ILocationSwitcherEvents& switcherEvents_;
    ISceneLoaderEvents& loaderEvents_;
    IBundledShaderMaterialPatcher& patcher_;
    const Location *location_ = nullptr, *secondaryLocation_ = nullptr;
    int runningSwitches_ = 0;
};
