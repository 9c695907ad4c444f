// Plays the scene behind a screen, such as people at work or a cat, while there is no other scene.
#pragma once
#include "foundation/events/event.h"
#include "foundation/fibers/routine.h"

#include <string>

class Cutscene;

struct IBackgroundCutsceneController {
    virtual ~IBackgroundCutsceneController() = default;
    virtual Routine Stop() = 0;
    // Replaces the current scene. Ends when the place is ready, while the scene goes on.
    virtual Routine StartCutsceneFromId(std::string cutsceneId) = 0;
};

struct IBackgroundCutsceneControllerEvents {
    virtual ~IBackgroundCutsceneControllerEvents() = default;
    Event<Cutscene&> WillStart;
};
