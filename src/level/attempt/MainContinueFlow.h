// Offers more moves when the player has lost a main level.
#pragma once
#include "boot/configuration/IConfigGetter.h"
#include "level/losing/ContinueOffers.h"
#include "level/session/IContinueFlow.h"

struct IConsequences;
struct IInventoryManager;
struct IQuickRefillEvents;
struct IRewardedAdsViewControllerFactory;
struct IShopViewFlowFactory;
struct ISpendItemAnimationFlowFactory;
struct IViewPresentation;

// Takes the price of a continue. If the player has too few coins, opens the shop first.
struct IContinueResolver {
    virtual ~IContinueResolver() = default;
    virtual Routine TryContinue(EnumeratorResult<bool> continueIsPossible,
                                const IContinueCostProvider& costProvider) = 0;
};

class ContinueResolver : public IContinueResolver {
public:
    ContinueResolver(IInventoryManager& inventoryManager, IShopViewFlowFactory& shopViewFlowFactory)
        : inventoryManager_(inventoryManager), shopViewFlowFactory_(shopViewFlowFactory) {}
    Routine TryContinue(EnumeratorResult<bool> continueIsPossible,
                        const IContinueCostProvider& costProvider) override;

private:
    Routine PayOrOpenShop(EnumeratorResult<bool> continueIsPossible,
                          const IContinueCostProvider* price);
    bool TryPay(const IContinueCostProvider& price);

    IInventoryManager& inventoryManager_;
    IShopViewFlowFactory& shopViewFlowFactory_;
};

struct OutOfMovesServices {
    IViewPresentation& viewPresentation;
    IContinueResolver& continueResolver;
    IConfigGetter<OutOfMovesConfig>& configGetter;
    IConsequences& consequences;
    ISpendItemAnimationFlowFactory& animationFlowFactory;
    IInventoryManager& inventoryManager;
    IQuickRefillEvents& quickRefillEvents;
    IRewardedAdsViewControllerFactory& rewardedAdsViewControllerFactory;
};

class MainContinueFlow : public IContinueFlow {
public:
    explicit MainContinueFlow(const OutOfMovesServices& services) : services_(services) {}
    Routine Run(ILevelSessionDataWriter& dataWriter,
                ILevelAttemptViewController& levelAttemptViewController,
                EnumeratorResult<ContinueResult> canContinue) override;

private:
    const OutOfMovesServices services_;
};

class MainContinueFlowFactory : public IContinueFlowFactory {
public:
    MainContinueFlowFactory(const OutOfMovesServices& services,
                            IContinueFlowFactoryRegistry& registry)
        : services_(services) {
        registry.Register(*this);
    }
    bool SupportsContext(const LevelPlayingContext& context) const override;
    std::unique_ptr<IContinueFlow> Create(const LevelPlayingContext&) override {
        return std::make_unique<MainContinueFlow>(services_);
    }

private:
    const OutOfMovesServices services_;
};
