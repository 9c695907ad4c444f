// A time in which levels pay twice as much of what events collect. It is given as an item, whose
// amount is seconds: DoubleRewards.DoubleRewards.
#pragma once
#include "engine/node/node.h"
#include "foundation/events/event.h"

#include <memory>
#include <vector>

// ---------------------------------------------------------------- begins and ends
struct IDoubleRewardsActivation {
    virtual ~IDoubleRewardsActivation() = default;
    virtual void Activate(int seconds) = 0;  // adds to those that are left
};

struct IDoubleRewardsActivationEvents {
    virtual ~IDoubleRewardsActivationEvents() = default;
    Event<> Activated;    // also when it becomes longer
    Event<> Deactivated;  // up to a second after its end
};

struct IExpirableTimerReader {
    virtual ~IExpirableTimerReader() = default;
    Event<> Expired;
    virtual int TimeLeftInSeconds() const = 0;
};

// ---------------------------------------------------------------- what counts twice
struct IDoubleRewardsIsActiveRightNow {
    virtual ~IDoubleRewardsIsActiveRightNow() = default;
    virtual bool IsActiveRightNow() const = 0;
};

// As it was when the visit to the level began.
struct IDoubleRewardsIsActiveInCurrentSession {
    virtual ~IDoubleRewardsIsActiveInCurrentSession() = default;
    virtual bool IsActiveInCurrentSession() const = 0;
};

// As it was at the first move: this one decides what the level pays.
struct IDoubleRewardsIsActiveInCurrentAttempt {
    virtual ~IDoubleRewardsIsActiveInCurrentAttempt() = default;
    virtual bool IsActiveInCurrentAttempt() const = 0;
};

// One line for each item that it doubles.
struct IDoubleRewardsAffectedItemsVisualsBuilder {
    virtual ~IDoubleRewardsAffectedItemsVisualsBuilder() = default;
    virtual std::vector<std::unique_ptr<Node>> CreateVisuals() = 0;
};
