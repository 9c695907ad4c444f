// A time in which levels pay twice as much of what events collect.
#pragma once
#include "engine/node/node.h"
#include "foundation/events/event.h"

#include <memory>
#include <vector>

struct IDoubleRewardsActivationEvents {
    virtual ~IDoubleRewardsActivationEvents() = default;
    Event<> Activated, Deactivated;
};

struct IDoubleRewardsIsActiveInCurrentSession {
    virtual ~IDoubleRewardsIsActiveInCurrentSession() = default;
    virtual bool IsActive() const = 0;
};

// One icon for each item that it doubles.
struct IDoubleRewardsAffectedItemsVisualsBuilder {
    virtual ~IDoubleRewardsAffectedItemsVisualsBuilder() = default;
    virtual std::vector<std::unique_ptr<Node>> CreateVisuals() = 0;
};

// Stands in until there is such a time.
struct NoDoubleRewards : IDoubleRewardsActivationEvents,
                         IDoubleRewardsIsActiveInCurrentSession,
                         IDoubleRewardsAffectedItemsVisualsBuilder {
    bool IsActive() const override { return false; }
    std::vector<std::unique_ptr<Node>> CreateVisuals() override { return {}; }
};
