// Hands their services to the shared components of live features' buttons and views.
#pragma once
#include "FeatureTimer.h"

struct CanvasElementsSystem {
    FeatureTimerRegistry featureTimerRegistry;
    FeatureTimerLifecycleHandler featureTimers{featureTimerRegistry};
};
