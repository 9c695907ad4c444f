// What happens around the scene of a task.
#pragma once
#include "foundation/events/event.h"

#include <memory>

class Cutscene;

struct PlayCutsceneEventData {
    std::shared_ptr<const Cutscene> cutscene;  // none while it isn't loaded
};

struct IPlayCutsceneEvents {
    virtual ~IPlayCutsceneEvents() = default;
    Event<const PlayCutsceneEventData&> CutsceneStarted;  // it is about to
    Event<const PlayCutsceneEventData&> CutsceneCompleted;
};
