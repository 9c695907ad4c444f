// Sells the refill and shows what was bought.
#pragma once
#include "IQuickRefill.h"
#include "QuickRefillConfig.h"
#include "foundation/fibers/fiber.h"

#include <memory>

struct IRewardFlowFactory;
struct IShop;
struct IVisualRewardFactory;

class QuickRefill {
public:
    QuickRefill(IShop& shop, IVisualRewardFactory& visualRewardFactory,
                IRewardFlowFactory& rewardFlowFactory)
        : shop_(shop),
          visualRewardFactory_(visualRewardFactory),
          rewardFlowFactory_(rewardFlowFactory) {}

    // Goes on even if the widget is closed. Does nothing while another refill is being bought.
    void Buy(std::shared_ptr<const QuickRefillConfig> offer);
    IQuickRefillEvents events;

private:
    Routine Run(std::shared_ptr<const QuickRefillConfig> offer);
    Routine ShowRewards(const GameItemsPackage& rewards) const;

    IShop& shop_;
    IVisualRewardFactory& visualRewardFactory_;
    IRewardFlowFactory& rewardFlowFactory_;
    Fiber buying_;
};
