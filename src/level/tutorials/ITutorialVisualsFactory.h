// Makes what a player sees of a level's tutorial, once for each that is played.
#pragma once
#include "board/game/ITutorialVisuals.h"
#include "foundation/events/event.h"

struct IGameboardFacade;

struct ITutorialVisualsFactory {
    virtual ~ITutorialVisualsFactory() = default;
    // The board is shown already. Whoever plays the tutorial clears them at its end.
    virtual std::unique_ptr<ITutorialVisuals> Create(IGameboardFacade& gameboard) = 0;
    Event<ITutorialVisuals&> TutorialVisualsCreated;
};
