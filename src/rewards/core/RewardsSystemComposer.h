// All services that show grants.
#pragma once
#include "RewardFlows.h"
#include "RewardPackageIcons.h"
#include "RewardWidgetController.h"
#include "VisualRewards.h"

// Connects the services by reference, so the order of the members matters. The converter registry
// comes before the factory that uses it, and rewardFlowFactory comes last because it receives the
// controller factory and the events. Converters can be registered later, since visualRewardFactory
// asks the registry each time it creates a reward.
class RewardsSystemComposer {
public:
    RewardsSystemComposer(IViewStack& viewStack, IViewPresentation& viewPresentation,
                          IGameItemAmountGetter& held, ITransactionEffectRunnerFactory& runners,
                          IRewardIconFactory& rewardIconFactory)
        : visualRewardFactory(held, visualRewardItemConverterRegistry),
          rewardWidgetControllerFactory(rewardIconFactory, runners, held),
          rewardFlowFactory(
              {viewStack, viewPresentation, rewardWidgetControllerFactory, rewardFlowEvents},
              rewardIconFactory) {}

    VisualRewardItemConverterRegistry visualRewardItemConverterRegistry;
    VisualRewardFactory visualRewardFactory;
    RewardPackageIconFactory rewardPackageIconFactory;
    RewardWidgetControllerFactory rewardWidgetControllerFactory;
    IRewardFlowEvents rewardFlowEvents;
    RewardFlowFactory rewardFlowFactory;
};
