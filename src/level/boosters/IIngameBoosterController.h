// Connects the panel of boosters around a board with the board, the inventory and the refill.
#pragma once
#include <memory>

struct IBoosterStateInfo;
struct IGameboardFacade;
struct IInGameBoosterPanelComponent;

struct IIngameBoosterController {
    virtual ~IIngameBoosterController() = default;
    virtual void Initialize() = 0;  // once
};

// One for each attempt's view. It goes before what it was made with.
struct IIngameBoosterControllerFactory {
    virtual ~IIngameBoosterControllerFactory() = default;
    virtual std::unique_ptr<IIngameBoosterController> Create(
        IGameboardFacade& gameboard, IInGameBoosterPanelComponent& inGameBoosterPanel,
        IBoosterStateInfo& boosterStateInfo) = 0;
};
