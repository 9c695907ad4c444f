// Unpacks a reward before the player's eyes and lets it fly to where it counts. Push the flow, or
// run it within another.
#pragma once
#include "engine/node/node.h"
#include "foundation/flows/flow.h"

struct VisualReward;

struct IRewardFlowFactory {
    virtual ~IRewardFlowFactory() = default;
    // A touch opens it, another one takes what is in it.
    virtual std::shared_ptr<IFlow> CreateFlow(std::shared_ptr<VisualReward> reward) = 0;
    virtual std::shared_ptr<IFlow> CreateAutoOpenFlow(std::shared_ptr<VisualReward> reward) = 0;
    virtual std::shared_ptr<IFlow> CreateAutoOpenClaimFlow(  // open already, one touch
        std::shared_ptr<VisualReward> reward) = 0;
    // Without a view: icons rise from the anchor, and no counter runs.
    virtual std::shared_ptr<IFlow> CreateFloatAwayFlow(std::shared_ptr<VisualReward> reward,
                                                       Ref<Node> rewardAnchor) = 0;
};

// Of all these flows, in this order.
struct IRewardFlowEvents {
    virtual ~IRewardFlowEvents() = default;
    Event<> RewardFlowStarted, RewardFlowRewardsShown, RewardFlowRewardsWillAnimate;
    Event<> RewardFlowEnded;  // however
};
