#include "IDoubleRewards.h"
#include "IMainRewardsMergedRewardsHandler.h"
#include "boot/di/Container.h"

// Stands in until there is such a time.
namespace {
struct NoDoubleRewards : IDoubleRewardsActivationEvents,
                         IDoubleRewardsIsActiveInCurrentSession,
                         IDoubleRewardsAffectedItemsVisualsBuilder {
    bool IsActiveInCurrentSession() const override { return false; }
    std::vector<std::unique_ptr<Node>> CreateVisuals() override { return {}; }
};
}  // namespace

void RegisterDoubleRewards(Container& c) {
    c.AddClass<NoDoubleRewards>("NoDoubleRewards")
        .As<IDoubleRewardsActivationEvents, IDoubleRewardsIsActiveInCurrentSession,
            IDoubleRewardsAffectedItemsVisualsBuilder>();
    c.AddClass<MergedRewardsAsTheyAre>("MergedRewardsAsTheyAre")
        .As<IMainRewardsMergedRewardsHandler>();
}
