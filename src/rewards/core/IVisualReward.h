// Plays the opening of a package. Implemented by a component in the package's template.
#pragma once
#include "foundation/fibers/routine.h"

class Node;

struct IVisualReward {
    virtual ~IVisualReward() = default;
    virtual Routine ReadyToOpen() = 0;  // the package now waits for the player's touch
    virtual Routine Open() = 0;         // ends when the contents may be shown
};

struct VisualRewardRunner {
    // Calls one of the two functions on all visible rewards at or below the node, in parallel.
    static Routine RunRewardsFromTransform(Node& root, Routine (IVisualReward::*functionGetter)());
};
