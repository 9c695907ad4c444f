// Stands in until there are side buttons.
#pragma once
#include "IFeatureSideButtonAnimator.h"

struct NoSideButtonAnimations : IFeatureSideButtonAnimationsInvoker {
    Routine Run() override { co_return; }
};
