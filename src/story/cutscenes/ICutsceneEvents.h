// Events of all scenes.
#pragma once
#include "foundation/events/event.h"

class ActionRun;
class Cutscene;

struct ICutsceneEvents {
    virtual ~ICutsceneEvents() = default;
    Event<Cutscene&> CutsceneWillRun;
    Event<const ActionRun&> ActionWillRun;
    Event<const Cutscene&> CutsceneHasEnded;  // not raised if the scene was cut short
};
