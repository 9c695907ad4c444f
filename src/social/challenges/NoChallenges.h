// Stands in until there are challenges: a level's result changes none.
#pragma once
#include "level/flow/ILevelFlowNeighbours.h"

struct NoChallenges : ILevelFeatureOutcome {
    bool ShouldShowFeatureOutcome() const override { return false; }
    Routine ShowFeatureOutcome() override { co_return; }
};
