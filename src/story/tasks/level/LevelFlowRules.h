// Rules for how the screen changes before and after a level.
#pragma once
#include "level/flow/ILevelFlowNeighbours.h"
#include "level/session/LevelPlayingContext.h"

// Holds no state: each answer depends only on the context passed in. The main flow allows both the
// early background load and the missing transition view, while nightmare levels force the
// destruction between levels.
struct LevelFlowRules : ILevelFlowRules {
    bool DoesContextSupportEarlyBackgroundLoad(const LevelPlayingContext& context) const override {
        return FlowContextMatching::IsMainFlow(context);
    }
    bool DoesContextSupportNoTransitionView(const LevelPlayingContext& context) const override {
        return FlowContextMatching::IsMainFlow(context);
    }
    bool ForceDestroyBetweenLevels(const LevelPlayingContext& context) const override {
        return FlowContextMatching::IsNightmareLevel(context);
    }
};
