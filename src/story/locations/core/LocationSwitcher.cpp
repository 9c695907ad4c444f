/*
 * Runs a switch as one coroutine: it records the new place, compares the scenes of both
 * collections, and raises events around the unloading and loading. Listeners can store transition
 * routines in the event data, and the coroutine waits for them. The current place changes before
 * the first event, so listeners already see the new one. The second place takes a shorter path,
 * which loads a single scene and unloads nothing.
 */
#include "LocationSwitcher.h"

#include "foundation/fibers/fiber.h"
#include "foundation/log/LiveProfilerHooks.h"
#include "foundation/log/log.h"
#include "story/locations/ISceneLoader.h"
#include "story/locations/Location.h"
#include "story/rendering/IBundledShaderMaterialPatcher.h"

#include <algorithm>

static constexpr LogCategory placesLog{"locations"};

LocationSwitchSolverResult LocationSwitchSolver::Solve(const Location* oldLocation,
                                                       const Location* newLocation) {
    if (oldLocation == newLocation) return {};
    const auto scenesOf = [](const Location* location) {
        // A place needs its collection pointer here, unless it is null or both places are the
        // same.
        return location ? location->collection->UniqueScenes() : std::vector<std::string>();
    };
    const auto lacking = [](std::vector<std::string> scenes, const std::vector<std::string>& in) {
        std::erase_if(scenes, [&in](const std::string& scene) {
            return std::ranges::find(in, scene) != in.end();
        });
        return scenes;
    };
    const std::vector<std::string> before = scenesOf(oldLocation), after = scenesOf(newLocation);
    // If the old collection has A and B and the new one B and C, this loads C, unloads A and
    // leaves B alone. Two places of one collection give two empty lists.
    return {lacking(after, before), lacking(before, after)};
}

Node* LocationSwitcher::SceneOf(const Location* location) const {
    const ISceneLoader* const loader =
        location ? loaderCache_.TryGetLoader(location->scene.guid) : nullptr;
    return loader ? loader->VellumScene() : nullptr;
}

void LocationSwitcher::FindScenes(LocationSwitcherEventData& eventData) const {
    // A scene that isn't loaded leaves its field unchanged. So the second call of a switch keeps
    // the old scene that the first one found, even if it has been unloaded since.
    if (Node* const scene = SceneOf(eventData.Old)) eventData.VellumSceneDisabled = scene;
    if (Node* const scene = SceneOf(eventData.New)) eventData.VellumSceneEnabled = scene;
}

Routine LocationSwitcher::SwitchLocation(const Location* location, DoTransitions doTransitions,
                                         std::function<void(float)> onProgress) {
    if (!location) co_return;
    LiveProfilerHooks::BeginSample("SwitchLocation", location->id);
    // Set before the routine first waits, so a switch that starts meanwhile takes this place as
    // its old one.
    const Location* const previous = std::exchange(location_, location);
    // A counter and not a flag, because switches can overlap: when one of two ends, IsSwitching()
    // must stay true.
    ++runningSwitches_;
    co_yield OnExit([this] {
        --runningSwitches_;
        LiveProfilerHooks::EndSample("SwitchLocation");
    });
    const auto report = [&onProgress](float progress) {
        if (onProgress) onProgress(progress);
    };

    LocationSwitcherEventData eventData{.Old = previous, .New = location};
    eventData.SolverResult = LocationSwitchSolver::Solve(previous, location);
    eventData.AllowTransitions = doTransitions == DoTransitions::Yes;
    FindScenes(eventData);
    if (eventData.AllowTransitions) {
        switcherEvents_.SwitchPrepareTransitions.Raise(eventData);
        if (eventData.TransitionInAnimation) co_yield eventData.TransitionInAnimation;
    }
    // Comes before the unloading, while the old scene still has a node that the scene enabler can
    // hide. If the new scene is already loaded, the enabler shows it now.
    switcherEvents_.SwitchStarted.Raise(eventData);

    // Each unload ends before the next one starts, and all of them before the first load, so
    // scenes that only one of the collections needs don't pile up in memory.
    for (const std::string& scene : eventData.SolverResult.ScenesToUnload)
        co_yield loaderCache_.CreateOrGetLoader(scene).Unload();
    report(0);
    co_yield LoadScenes(eventData.SolverResult.ScenesToLoad, location->scene.guid, onProgress);

    // Looks again, because the new scene may have had no node before it was loaded.
    FindScenes(eventData);
    patcher_.PatchMaterials(eventData.VellumSceneEnabled.Get());
    switcherEvents_.PreSwitchTransitionOut.Raise(eventData);
    if (eventData.TransitionOutAnimation) co_yield eventData.TransitionOutAnimation;
    // LoadScenes reports nothing if it has nothing to load, so this call makes sure that a
    // finished switch ends with 1.
    report(1);
    switcherEvents_.SwitchEnded.Raise(eventData);
}

// Loads the scenes in parallel. The wanted one may be missing from the list, if an earlier switch
// was cut short or couldn't load it. The others aren't visible yet, so they may fail.
Routine LocationSwitcher::LoadScenes(std::vector<std::string> scenes, std::string wanted,
                                     std::function<void(float)> onProgress) const {
    if (std::ranges::find(scenes, wanted) == scenes.end() &&
        !loaderCache_.CreateOrGetLoader(wanted).VellumScene())
        scenes.push_back(wanted);

    struct Load {
        const ISceneLoader& loader;
        bool isWanted;
        Fiber fiber;

        bool Step() {
            try {
                return fiber.Step();
            } catch (const std::exception& error) {
                // The switch can't go on without the scene of its place, so only this error is
                // passed on.
                if (isWanted) throw;
                Log::Error(placesLog, "{0}", error.what());
                // Counts as finished, so the remaining scenes go on loading.
                return false;
            }
        }
    };
    std::vector<Load> loads;
    for (const std::string& scene : scenes) {
        ISceneLoader& loader = loaderCache_.CreateOrGetLoader(scene);
        loads.push_back(
            {loader, scene == wanted, Fiber(loader.Load(loaderEvents_), FiberBucket::Manual)});
    }
    for (bool isLoading = true; isLoading;) {
        isLoading = false;
        float progress = 0;
        for (Load& load : loads) {
            // The operator doesn't short-circuit, so each load gets a step in each pass. With ||
            // in its place, the first unfinished load would hold up those after it.
            isLoading |= load.Step();
            progress += load.loader.Progress();
        }
        // The mean of all loads: two scenes at 0.5 and 1 give 1.5 / 2 = 0.75.
        if (!loads.empty() && onProgress) onProgress(progress / float(loads.size()));
        if (isLoading) co_yield NextStep;
    }
}

// ---------------------------------------------------------------- the second place
LocationSwitcherEventData LocationSwitcher::CreateSecondaryEventData(
    const Location* location) const {
    LocationSwitcherEventData eventData{.Old = secondaryLocation_, .New = location};
    eventData.IsSecondaryLocation = true;
    Node* const scene = SecondaryLocationVellumScene();
    // If both places use the same scene, it must stay visible for the main one.
    if (scene != CurrentVellumScene()) eventData.VellumSceneDisabled = scene;
    return eventData;
}

Routine LocationSwitcher::SetSecondaryLocation(const Location* newSecondaryLocation) {
    if (!newSecondaryLocation || newSecondaryLocation == secondaryLocation_) co_return;
    LocationSwitcherEventData eventData = CreateSecondaryEventData(newSecondaryLocation);
    // Must follow the creation of the event data, which reads this field as the old place.
    secondaryLocation_ = newSecondaryLocation;
    switcherEvents_.SwitchStarted.Raise(eventData);
    ISceneLoader& loader = loaderCache_.CreateOrGetLoader(newSecondaryLocation->scene.guid);
    // Called even if the scene is already loaded: the event data had no scene to show at the
    // start, so the enabler relies on LoadingFinished to show it.
    co_yield loader.Load(loaderEvents_);
    eventData.VellumSceneEnabled = loader.VellumScene();
    switcherEvents_.SwitchEnded.Raise(eventData);
}

void LocationSwitcher::DisableSecondaryLocation() {
    LocationSwitcherEventData eventData = CreateSecondaryEventData(nullptr);
    secondaryLocation_ = nullptr;
    // Also raised if there was no second place. Old and New are then both null.
    switcherEvents_.SwitchStarted.Raise(eventData);
}
