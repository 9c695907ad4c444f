// Tells when the story goes to another place.
#pragma once
#include "foundation/events/event.h"
#include "foundation/fibers/routine.h"

struct Location;

// One switch, the same for all who hear of it.
struct LocationSwitcherEventData {
    const Location *Old = nullptr, *New = nullptr;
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
    Event<LocationSwitcherEventData&> SwitchEnded;
    Event<LocationSwitcherEventData&> PreSwitchTransitionOut;
};
