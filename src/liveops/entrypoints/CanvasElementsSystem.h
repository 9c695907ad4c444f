// Hands their services to the shared components of live features' buttons and views.
#pragma once
#include "FeatureTimer.h"
#include "ui/views/widgets/GameItemRewardInstantiator.h"
#include "ui/views/widgets/layout/SynchronisedChildScaler.h"

struct CanvasElementsSystem {
    explicit CanvasElementsSystem(IRewardIconFactory& rewardIconFactory)
        : rewardRows(rewardIconFactory) {}

    FeatureTimerRegistry featureTimerRegistry;
    FeatureTimerLifecycleHandler featureTimers{featureTimerRegistry};
    GameItemRewardInstantiatorLifecycleHandler rewardRows;
    SynchronisedChildScalerLifecycleHandler childScalers;
};
