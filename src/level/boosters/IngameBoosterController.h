#pragma once
#include "IBoosterRefiller.h"
#include "IIngameBoosterController.h"
#include "engine/node/object.h"
#include "foundation/events/event.h"
#include "foundation/fibers/fiber.h"

struct IBoosterModel;
struct IInventoryManager;

class IngameBoosterController : public IIngameBoosterController {
public:
    struct Services {
        IBoosterModel& boosters;
        IBoosterRefillerFactory& boosterRefillerFactory;
        IInventoryManager& inventory;
    };

    IngameBoosterController(const Services& services, IGameboardFacade& gameboard,
                            IInGameBoosterPanelComponent& inGameBoosterPanel,
                            IBoosterStateInfo& boosterStateInfo);
    ~IngameBoosterController() override;
    void Initialize() override;

private:
    void OnInGameBoosterButtonClicked(const std::string& boosterId);
    void Refill(IBoosterDefinition& booster);
    void Use(IBoosterDefinition& booster, bool isFree);

    const Services services_;
    IGameboardFacade& gameboard_;
    const Ref<IInGameBoosterPanelComponent> panel_;
    IBoosterStateInfo& boosterStateInfo_;
    Connection clicked_;
    Fiber fiber_;
};

class IngameBoosterControllerFactory : public IIngameBoosterControllerFactory {
public:
    IngameBoosterControllerFactory(IBoosterModel& boosters, IBoosterRefillerFactory& refillers,
                                   IInventoryManager& inventory)
        : services_{boosters, refillers, inventory} {}

    std::unique_ptr<IIngameBoosterController> Create(
        IGameboardFacade& gameboard, IInGameBoosterPanelComponent& inGameBoosterPanel,
        IBoosterStateInfo& boosterStateInfo) override {
        return std::make_unique<IngameBoosterController>(services_, gameboard, inGameBoosterPanel,
                                                         boosterStateInfo);
    }

private:
    const IngameBoosterController::Services services_;
};
