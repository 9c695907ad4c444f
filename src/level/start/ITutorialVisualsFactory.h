// Makes what a player sees of a level's tutorial.
#pragma once
#include "board/game/ITutorialVisuals.h"

struct IGameboardFacade;
struct IGameboardViewController;

struct ITutorialVisualsFactory {
    virtual ~ITutorialVisualsFactory() = default;
    virtual std::unique_ptr<ITutorialVisuals> Create(
        IGameboardFacade& gameboard, IGameboardViewController& gameboardViewController) = 0;
};
