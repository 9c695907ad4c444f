/*
 * Carries out the switches of place that scenes ask for, and those of code that knows places only
 * by their ids. Both first turn the id into a place, then leave the switch to ILocationSwitcher. A
 * record either switches while its scene waits for it, or starts a fiber that waits for a changed
 * look and switches after that. There is one such fiber for all records, and waiting_ tells which
 * of them it belongs to.
 */
#include "LocationActions.h"

#include "foundation/fibers/fiber_ctrl.h"
#include "story/customization/core/ICustomizationModel.h"
#include "story/episodes/model/Episode.h"
#include "story/episodes/model/IEpisodeModel.h"
#include "story/locations/ILocationSwitcher.h"

// The episode's own place wins over a shared one with the same id. Without an episode, only the
// shared ones are searched.
static const Location* FindLocation(const IEpisodeModel& episodeModel, std::string_view id) {
    const Episode* const episode = episodeModel.CurrentEpisode();
    const Location* const own = episode ? episode->locations.TryFindLocationFromId(id) : nullptr;
    return own ? own : SharedLocations::TryFindLocationFromId(id);
}

void SwitchLocationActionData::Members(MemberList& m) {
    ActionData::Members(m);
    m("locationId", LocationId);
    m("Transition", UseTransition);
    m("WaitForChoose", WaitForChoose);
}

Routine SwitchLocationActionLogic::Run(const SwitchLocationActionData& data, ActionRun& run) {
    const Location* const target = FindLocation(episodeModel_, data.LocationId);
    // This is decided when the record runs, so a record with WaitForChoose that names the current
    // place doesn't wait at all.
    if (target == locationSwitcher_.CurrentLocation()) co_return;
    if (data.WaitForChoose) {
        // The address of the state identifies this run of the record, so that Cleanup can tell
        // whether the fiber is still its own.
        waiting_ = &run.State<Waiting>();
        switchFiber_.Start(WaitForChange(target, data.UseTransition));
    } else {
        co_yield locationSwitcher_.SwitchLocation(target, DoTransitions(data.UseTransition));
    }
}

// Only the waiting can be cancelled. If a switch were cut short, the place would be half loaded.
Routine SwitchLocationActionLogic::WaitForChange(const Location* location, bool useTransition) {
    // Declared before the connection that writes to it, so it is destroyed after it, also when the
    // fiber is terminated.
    bool didChange = false;
    const Connection changes = customizationModel_.VariationChanged.Connect(
        [&didChange](const auto&...) { didChange = true; });
    while (!didChange) co_yield NextStep;
    // Runs in the pool and not as a part of this fiber, so that terminating switchFiber_ can't
    // reach the switch any more.
    FiberCtrl::Pool().Run(locationSwitcher_.SwitchLocation(location, DoTransitions(useTransition)),
                          StepOnce::Yes);
}

void SwitchLocationActionLogic::Cleanup(const SwitchLocationActionData&, ActionRun& run) {
    // If records A and B have both begun to wait, waiting_ points to the state of B. Cleaning up A
    // then leaves the fiber alone.
    if (waiting_ == &run.State<Waiting>()) switchFiber_.Terminate();
}

Routine CutsceneLocationSwitcher::SwitchLocation(std::string locationId) {
    return locationSwitcher_.SwitchLocation(FindLocation(episodeModel_, locationId),
                                            DoTransitions::No);
}

std::string CutsceneLocationSwitcher::CurrentLocation() const {
    const Location* const location = locationSwitcher_.CurrentLocation();
    return location ? location->id : "";
}
