// Tells when the story goes to another place.
#pragma once
#include "engine/node/node.h"
#include "foundation/events/event.h"
#include "foundation/fibers/routine.h"

struct Location;

// The scenes of one episode that the other one lacks.
struct LocationSwitchSolverResult {
    std::vector<std::string> ScenesToLoad, ScenesToUnload;
};

// One switch, the same for all who hear of it.
struct LocationSwitcherEventData {
    const Location *Old = nullptr, *New = nullptr;  // none: no second place any more
    // To be hidden and shown, as far as they are there already.
    Ref<Node> VellumSceneDisabled, VellumSceneEnabled;
    LocationSwitchSolverResult SolverResult;  // none for the second place
    bool IsSecondaryLocation = false;
    bool AllowTransitions = false;
    // Whoever covers the screen meanwhile leaves these two: before anything goes, and when the new
    // place is there.
    Routine TransitionInAnimation, TransitionOutAnimation;
};

struct ILocationSwitcherEvents {
    virtual ~ILocationSwitcherEvents() = default;
    // Only for a switch with transitions.
    Event<LocationSwitcherEventData&> SwitchPrepareTransitions;
    Event<LocationSwitcherEventData&> SwitchStarted;
    // Doesn't come when the second place is only switched off.
    Event<LocationSwitcherEventData&> SwitchEnded;
    Event<LocationSwitcherEventData&> PreSwitchTransitionOut;
};

// Tells which place can be seen.
struct ILocationSceneEvents {
    virtual ~ILocationSceneEvents() = default;
    Event<Node&> SceneChanged;  // not for the second one
};
