// Creates flows that unpack a reward in front of the player and let the items fly to their
// counters. Push the flow, or run it within another.
#pragma once
#include "engine/node/node.h"
#include "foundation/flows/flow.h"

struct VisualReward;

struct IRewardFlowFactory {
    virtual ~IRewardFlowFactory() = default;
    // One touch opens the package, another one takes the items.
    virtual std::shared_ptr<IFlow> CreateFlow(std::shared_ptr<VisualReward> reward) = 0;
    // The items appear and fly away without a touch.
    virtual std::shared_ptr<IFlow> CreateAutoOpenFlow(std::shared_ptr<VisualReward> reward) = 0;
    // The package is already open. One touch takes the items.
    virtual std::shared_ptr<IFlow> CreateAutoOpenClaimFlow(
        std::shared_ptr<VisualReward> reward) = 0;
    // Needs no view: icons rise from the anchor, and no counter changes.
    virtual std::shared_ptr<IFlow> CreateFloatAwayFlow(std::shared_ptr<VisualReward> reward,
                                                       Ref<Node> rewardAnchor) = 0;
};

// Raised in this order. The flow without a view only raises the first and the last event.
struct IRewardFlowEvents {
    virtual ~IRewardFlowEvents() = default;
    Event<> RewardFlowStarted, RewardFlowRewardsShown, RewardFlowRewardsWillAnimate;
    Event<> RewardFlowEnded;  // however the flow ends
};
