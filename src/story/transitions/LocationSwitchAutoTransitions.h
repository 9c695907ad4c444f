// Covers the screen while the story moves to another place.
#pragma once
#include "ITransitionController.h"
#include "foundation/events/event.h"

struct ILocationSwitcherEvents;

class LocationSwitchAutoTransitions {
public:
    LocationSwitchAutoTransitions(ILocationSwitcherEvents& switcherEvents,
                                  ITransitionController& transitionController);

private:
    Connection prepareTransitions_;
};
