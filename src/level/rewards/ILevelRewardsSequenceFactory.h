#pragma once
#include <memory>

struct ILevelCompletedSequence;

// Shows the present that a won level has given.
struct ILevelRewardsSequenceFactory {
    virtual ~ILevelRewardsSequenceFactory() = default;
    virtual std::unique_ptr<ILevelCompletedSequence> Create() = 0;
};
