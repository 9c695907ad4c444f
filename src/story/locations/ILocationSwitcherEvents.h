// Events that are raised when the story moves to another place.
#pragma once
#include "engine/node/node.h"
#include "foundation/events/event.h"
#include "foundation/fibers/routine.h"

struct Location;

// The difference between two collections of places, such as those of two episodes: the scenes that
// only the new one needs, and those that only the old one needed.
struct LocationSwitchSolverResult {
    std::vector<std::string> ScenesToLoad, ScenesToUnload;
};

// Describes one switch. All its events share this object.
struct LocationSwitcherEventData {
    const Location *Old = nullptr, *New = nullptr;  // New is null if the second place is turned off
    // The scenes to hide and to show. Null if there is nothing to hide, or nothing to show yet.
    Ref<Node> VellumSceneDisabled, VellumSceneEnabled;
    LocationSwitchSolverResult SolverResult;  // empty for the second place
    bool IsSecondaryLocation = false;
    bool AllowTransitions = false;
    // To cover the screen, set these two routines. The first runs before the old place is hidden,
    // the second when the new one is ready.
    Routine TransitionInAnimation, TransitionOutAnimation;
};

struct ILocationSwitcherEvents {
    virtual ~ILocationSwitcherEvents() = default;
    // Only raised if AllowTransitions is set.
    Event<LocationSwitcherEventData&> SwitchPrepareTransitions;
    Event<LocationSwitcherEventData&> SwitchStarted;
    // Not raised if the second place is only turned off.
    Event<LocationSwitcherEventData&> SwitchEnded;
    Event<LocationSwitcherEventData&> PreSwitchTransitionOut;
};

// Reports which scene is visible now.
struct ILocationSceneEvents {
    virtual ~ILocationSceneEvents() = default;
    Event<Node&> SceneChanged;  // not raised for the second place
};
