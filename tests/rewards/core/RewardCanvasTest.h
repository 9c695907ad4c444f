// A canvas for tests of rewards, with the factory of their icons.
#pragma once
#include "economy/visuals/ShownItems.h"
#include "engine/motion/register.h"
#include "rewards/core/RewardIcons.h"

void RegisterRewardIconClasses();

struct RewardCanvasTest : ShownItems {
    static void SetUpTestSuite() {
        static bool registered = false;
        if (std::exchange(registered, true)) return;
        ShownItems::SetUpTestSuite();
        RegisterMotion();
        RegisterRewardIconClasses();
    }

    RewardIconsSystem icons;
};
