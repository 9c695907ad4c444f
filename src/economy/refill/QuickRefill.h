// Sells the refill and shows what was bought.
#pragma once
#include "IQuickRefill.h"
#include "QuickRefillConfig.h"
#include "boot/configuration/IConfigGetter.h"
#include "foundation/fibers/fiber.h"

struct IRewardFlowFactory;
struct IShop;
struct IVisualRewardFactory;

class QuickRefill {
public:
    QuickRefill(IShop& shop, IConfigGetter<QuickRefillConfig>& config,
                IVisualRewardFactory& visualRewardFactory, IRewardFlowFactory& rewardFlowFactory)
        : shop_(shop),
          config_(config),
          visualRewardFactory_(visualRewardFactory),
          rewardFlowFactory_(rewardFlowFactory) {}

    void Buy();  // goes on whatever becomes of the widget; one at a time
    IQuickRefillEvents events;

private:
    Routine Run();
    Routine ShowRewards(const GameItemsPackage& rewards) const;

    IShop& shop_;
    IConfigGetter<QuickRefillConfig>& config_;
    IVisualRewardFactory& visualRewardFactory_;
    IRewardFlowFactory& rewardFlowFactory_;
    Fiber buying_;
};
