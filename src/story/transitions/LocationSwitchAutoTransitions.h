// Covers the screen while the story goes to another place.
#pragma once
#include "ITransitionController.h"
#include "foundation/events/event.h"

struct ILocationSwitcherEvents;

class LocationSwitchAutoTransitions {
public:
    LocationSwitchAutoTransitions(ILocationSwitcherEvents& switcherEvents,
                                  ITransitionController& transitionController);

private:
    Connection prepares_;
};
