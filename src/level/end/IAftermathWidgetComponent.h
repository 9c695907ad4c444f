// Counts the coins of the celebration, in the place where the goals were.
#pragma once
#include "engine/node/node.h"
#include "level/session/ILevelAttemptViewController.h"

class AmountChangeEffect;

struct IAftermathWidgetComponent : ILevelAttemptViewComponent {
    // Call this first. The counter exists once the routine has ended.
    virtual Routine ReplaceGoalsWithAftermathGoal(int initialGoalAmount) = 0;
    virtual void ForceUpdateAmount(int amount) = 0;  // adds it at once
    virtual void AnimateCollectedAmountToGoal(int amount, Vector3 startWorldPosition) = 0;

    // Only shows a number that pops up. While it counts, more can be added to its amount.
    virtual Ref<AmountChangeEffect> AnimateCollectedEffect(int amount, Vector3 startWorldPosition,
                                                           AmountChangeEffect* customEffect) = 0;
};
