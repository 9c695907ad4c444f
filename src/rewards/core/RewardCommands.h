// Console commands that grant any items, and show them as players see them.
#pragma once
#include "RewardPackage.h"
#include "foundation/events/event.h"
#include "foundation/fibers/routine.h"
#include "rewards/effects/VisualReward.h"

class Commands;
struct IFlow;
struct IFlowStack;
struct IGameItemsDistributor;
struct IGivableItems;
struct IRewardFlowEvents;
struct IRewardFlowFactory;
struct IViewStack;
struct IVisualRewardFactory;

class RewardConsoleCheats {
public:
    RewardConsoleCheats(Commands& commands, IGameItemsDistributor& distributor,
                        IFlowStack& flowStack, IVisualRewardFactory& visualRewards,
                        IRewardFlowFactory& flows);
};

NAMED_ENUM(ShownRewardFlow, Tap, Claim, Auto, Float)

// "Rewards.Give": grants any package, and shows it with any of the flows.
class GiveRewardsCommand {
public:
    GiveRewardsCommand(Commands& commands, const IGivableItems& givable,
                       IGameItemsDistributor& distributor, IFlowStack& flowStack,
                       IViewStack& viewStack, IVisualRewardFactory& visualRewards,
                       IRewardFlowFactory& flows, IRewardFlowEvents& events);

private:
    Routine Give(ShownRewardFlow kind, std::shared_ptr<PresentsRewardPackage> package);
    std::shared_ptr<IFlow> CreateFlow(ShownRewardFlow kind, std::shared_ptr<VisualReward> reward);
    void PrintEvents();

    Commands& commands_;
    IGameItemsDistributor& distributor_;
    IFlowStack& flowStack_;
    IViewStack& viewStack_;
    IVisualRewardFactory& visualRewards_;
    IRewardFlowFactory& flows_;
    IRewardFlowEvents& events_;
    std::vector<Connection> connections_;
};
