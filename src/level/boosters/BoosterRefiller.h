// Sells three boosters for coins. If the player has too few coins, opens the shop and then
// asks again.
#pragma once
#include "BoosterRefillView.h"
#include "IBoosterRefiller.h"

struct IBoostersCostProvider;
struct IFlow;
struct IInventoryService;
struct IRewardFlowFactory;
struct IShopViewFlowFactory;
struct IViewPresentation;
struct IVisualRewardFactory;

struct BoosterRefillServices {
    IBoostersCostProvider& costProvider;
    IInventoryService& inventoryService;
    IShopViewFlowFactory& shopViewFlowFactory;
    IRewardFlowFactory& rewardFlowFactory;
    IVisualRewardFactory& visualRewardFactory;
    IViewPresentation& viewPresentation;
    ISpendItemAnimationFlowFactory& animationFlowFactory;
};

class BoosterRefiller : public IBoosterRefiller {
public:
    explicit BoosterRefiller(const BoosterRefillServices& services) : services_(services) {}
    Routine TryAndRefill(IBoosterDefinition& boosterToRefill,
                         std::function<void(const RefillData&)> onDone) override;

private:
    static Routine Run(BoosterRefillServices s, IBoosterDefinition* booster,
                       std::function<void(const RefillData&)> onDone);

    const BoosterRefillServices services_;
};

class BoosterRefillerFactory : public IBoosterRefillerFactory {
public:
    explicit BoosterRefillerFactory(const BoosterRefillServices& services) : services_(services) {}
    std::unique_ptr<IBoosterRefiller> Create() override {
        return std::make_unique<BoosterRefiller>(services_);
    }

private:
    const BoosterRefillServices services_;
};
