// Double rewards: for some time, levels pay twice as much of what players collect for live
// features, such as season points. Players get this as an item, DoubleRewards.DoubleRewards, whose
// amount is in seconds.
#pragma once
#include "engine/node/node.h"
#include "foundation/events/event.h"

#include <memory>
#include <vector>

// ---------------------------------------------------------------- beginning and end
struct IDoubleRewardsActivation {
    virtual ~IDoubleRewardsActivation() = default;
    virtual void Activate(int seconds) = 0;  // added to the time that's left
};

struct IDoubleRewardsActivationEvents {
    virtual ~IDoubleRewardsActivationEvents() = default;
    Event<> Activated;    // also raised when the time is extended
    Event<> Deactivated;  // raised up to a second late, or later if the game wasn't running
};

struct IExpirableTimerReader {
    virtual ~IExpirableTimerReader() = default;
    Event<> Expired;
    virtual int TimeLeftInSeconds() const = 0;
};

// ---------------------------------------------------------------- when rewards are doubled
struct IDoubleRewardsIsActiveRightNow {
    virtual ~IDoubleRewardsIsActiveRightNow() = default;
    virtual bool IsActiveRightNow() const = 0;
};

// Whether rewards were doubled when the board was built, before the life was taken.
struct IDoubleRewardsIsActiveInCurrentSession {
    virtual ~IDoubleRewardsIsActiveInCurrentSession() = default;
    virtual bool IsActiveInCurrentSession() const = 0;
};

// Whether rewards were doubled when the life was taken. This decides what the level pays.
struct IDoubleRewardsIsActiveInCurrentAttempt {
    virtual ~IDoubleRewardsIsActiveInCurrentAttempt() = default;
    virtual bool IsActiveInCurrentAttempt() const = 0;
};

// Creates a row for each item that double rewards and hard levels multiply, with the current
// factor. Leaves out items that have no picture.
struct IDoubleRewardsAffectedItemsVisualsBuilder {
    virtual ~IDoubleRewardsAffectedItemsVisualsBuilder() = default;
    virtual std::vector<std::unique_ptr<Node>> CreateVisuals() = 0;
};
