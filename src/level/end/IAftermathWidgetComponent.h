// Counts the coins of the celebration, in the place where the goals were.
#pragma once
#include "engine/node/node.h"
#include "level/session/ILevelAttemptViewController.h"

class AmountChangeEffect;

struct IAftermathWidgetComponent : ILevelAttemptViewComponent {
    // Call this first. The counter exists once the routine has ended.
    virtual Routine ReplaceGoalsWithAftermathGoal(int initialGoalAmount) = 0;
    virtual void ForceUpdateAmount(int amount) = 0;  // adds the amount at once
    virtual void AnimateCollectedAmountToGoal(int amount, Vector3 startWorldPosition) = 0;

    // Shows the amount as a number that pops up, but doesn't add it. While the number counts up,
    // its amount can be raised.
    virtual Ref<AmountChangeEffect> AnimateCollectedEffect(int amount, Vector3 startWorldPosition,
                                                           AmountChangeEffect* customEffect) = 0;
};
