// Creates the handlers of components that the buttons and views of live features share.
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
