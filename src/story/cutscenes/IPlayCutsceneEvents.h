// What happens around the scene of a task.
#pragma once
#include "foundation/events/event.h"

#include <memory>

struct CutsceneAsset;

struct PlayCutsceneEventData {
    std::shared_ptr<const CutsceneAsset> cutscene;
};

struct IPlayCutsceneEvents {
    virtual ~IPlayCutsceneEvents() = default;
    Event<const PlayCutsceneEventData&> CutsceneStarted;  // it is about to
};
