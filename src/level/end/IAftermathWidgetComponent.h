// Counts what the last feast pays, where the goals were before.
#pragma once
#include "engine/node/node.h"
#include "level/session/ILevelAttemptViewController.h"

class AmountChangeEffect;

struct IAftermathWidgetComponent : ILevelAttemptViewComponent {
    // First. Its slot is there when the routine has ended.
    virtual Routine ReplaceGoalsWithAftermathGoal(int initialGoalAmount) = 0;
    virtual void ForceUpdateAmount(int amount) = 0;  // adds it at once
    virtual void AnimateCollectedAmountToGoal(int amount, Vector3 startWorldPosition) = 0;

    // Only a number that pops up. While it counts, more may be added to its amount.
    virtual Ref<AmountChangeEffect> AnimateCollectedEffect(int amount, Vector3 startWorldPosition,
                                                           AmountChangeEffect* customEffect) = 0;
};
