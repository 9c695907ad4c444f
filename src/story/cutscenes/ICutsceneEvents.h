// What all who care about scenes may hear.
#pragma once
#include "foundation/events/event.h"

class ActionRun;
class Cutscene;

struct ICutsceneEvents {
    virtual ~ICutsceneEvents() = default;
    Event<Cutscene&> CutsceneWillRun;
    Event<const ActionRun&> ActionWillRun;
    Event<const Cutscene&> CutsceneHasEnded;  // by itself: nobody hears of one that is broken off
};
