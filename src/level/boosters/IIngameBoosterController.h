// Connects the row of boosters to the board, the inventory and the view that sells more boosters.
#pragma once
#include <memory>

struct IBoosterStateInfo;
struct IGameboardFacade;
struct IInGameBoosterPanelComponent;

struct IIngameBoosterController {
    virtual ~IIngameBoosterController() = default;
    virtual void Initialize() = 0;  // called once
};

// Creates the controller for one attempt's view. Destroy the controller before the objects that you
// pass to Create.
struct IIngameBoosterControllerFactory {
    virtual ~IIngameBoosterControllerFactory() = default;
    virtual std::unique_ptr<IIngameBoosterController> Create(
        IGameboardFacade& gameboard, IInGameBoosterPanelComponent& inGameBoosterPanel,
        IBoosterStateInfo& boosterStateInfo) = 0;
};
