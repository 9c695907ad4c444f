// What all who care about scenes may hear.
#pragma once
#include "foundation/events/event.h"

class Cutscene;

struct ICutsceneEvents {
    virtual ~ICutsceneEvents() = default;
    Event<Cutscene&> CutsceneWillRun;
};
