// The scene that goes on in a place while nobody plays another one: people at work, a cat.
#pragma once
#include "foundation/events/event.h"
#include "foundation/fibers/routine.h"

#include <string>

class Cutscene;

struct IBackgroundCutsceneController {
    virtual ~IBackgroundCutsceneController() = default;
    virtual Routine Stop() = 0;
    // Takes the place of the one that plays. Ends when the place stands, and the scene goes on.
    virtual Routine StartCutsceneFromId(std::string cutsceneId) = 0;
};

struct IBackgroundCutsceneControllerEvents {
    virtual ~IBackgroundCutsceneControllerEvents() = default;
    Event<Cutscene&> WillStart;
};
