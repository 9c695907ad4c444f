// Plays the opening of a package: a component of the template that stands for it.
#pragma once
#include "foundation/fibers/routine.h"

class Node;

struct IVisualReward {
    virtual ~IVisualReward() = default;
    virtual Routine ReadyToOpen() = 0;  // from now on it waits for the player's touch
    virtual Routine Open() = 0;         // ends when all that is in it may be seen
};

struct VisualRewardRunner {
    // One of the two, on all that are shown at or below the node, side by side.
    static Routine RunRewardsFromTransform(Node& root, Routine (IVisualReward::*functionGetter)());
};
