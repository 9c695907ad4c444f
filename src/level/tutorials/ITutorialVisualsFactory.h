// Creates the visuals for a level's tutorial, each time it's played.
#pragma once
#include "board/game/ITutorialVisuals.h"
#include "foundation/events/event.h"

struct IGameboardFacade;

struct ITutorialVisualsFactory {
    virtual ~ITutorialVisualsFactory() = default;
    // Call this once the board is visible. The caller must clear the visuals after the tutorial.
    virtual std::unique_ptr<ITutorialVisuals> Create(IGameboardFacade& gameboard) = 0;
    Event<ITutorialVisuals&> TutorialVisualsCreated;
};
