#include "RewardCommands.h"

#include "IRewardFlowFactory.h"
#include "IVisualRewardFactory.h"
#include "economy/grants/ParsedItems.h"
#include "foundation/console/commands.h"
#include "foundation/text/format.h"
#include "ui/views/stack/IViewStack.h"

// ---------------------------------------------------------------- one item
RewardConsoleCheats::RewardConsoleCheats(Commands& commands, IGameItemsDistributor& distributor,
                                         IFlowStack& flowStack, IVisualRewardFactory& visualRewards,
                                         IRewardFlowFactory& flows) {
    commands.Add(
        "GiveReward", "Grants an item and shows it", {{"gameItemId"}, {"amount"}},
        [&](std::string gameItemId, int amount) {
            if (amount < 1)
                return commands.Fail(Format("The amount of \"{1}\" must be at least 1, not {0}",
                                            amount, gameItemId));
            const auto package = std::make_shared<PresentsRewardPackage>();
            GameItemAmount& item = package->gameItemsPackage.items.emplace_back();
            FromText(gameItemId, item.id);
            item.amount = amount;
            const auto reward = visualRewards.CreateVisualReward(package);
            reward->viewSetup.showExternalWidget = true;
            const std::string refused =
                GrantItems(distributor, package->gameItemsPackage.items, "Console cheat");
            flowStack.Push(flows.CreateFlow(reward));
            if (!refused.empty()) commands.Fail(refused);
        });
}

// ---------------------------------------------------------------- whole packages
GiveRewardsCommand::GiveRewardsCommand(Commands& commands, const IGivableItems& givable,
                                       IGameItemsDistributor& distributor, IFlowStack& flowStack,
                                       IViewStack& viewStack, IVisualRewardFactory& visualRewards,
                                       IRewardFlowFactory& flows, IRewardFlowEvents& events)
    : commands_(commands),
      distributor_(distributor),
      flowStack_(flowStack),
      viewStack_(viewStack),
      visualRewards_(visualRewards),
      flows_(flows),
      events_(events) {
    commands.Add("Rewards.Give",
                 "Grants items as one package and shows it: ID AMOUNT [ID AMOUNT …]",
                 {{"flow"}, {"style"}, {"items"}},
                 [this, &givable](ShownRewardFlow flow, PresentStyle style, RestOfLine line) {
                     ParsedItems items = ReadGivableItems(line.text, givable);
                     if (!items) return commands_.Fail(items.error()), Routine();
                     const auto package = std::make_shared<PresentsRewardPackage>();
                     package->style = style;
                     package->gameItemsPackage.items = std::move(*items);
                     return Give(flow, package);
                 });
}

Routine GiveRewardsCommand::Give(ShownRewardFlow kind,
                                 std::shared_ptr<PresentsRewardPackage> package) {
    const auto reward = visualRewards_.CreateVisualReward(package);
    const std::string refused = GrantItems(distributor_, package->gameItemsPackage.items);
    PrintEvents();
    bool started = false;
    const Connection starting = events_.RewardFlowStarted.Connect([&started] { started = true; });
    flowStack_.Push(CreateFlow(kind, reward));
    while (!started) co_yield NextStep;
    if (!refused.empty()) commands_.Fail(refused);
}

std::shared_ptr<IFlow> GiveRewardsCommand::CreateFlow(ShownRewardFlow kind,
                                                      std::shared_ptr<VisualReward> reward) {
    switch (kind) {
        case ShownRewardFlow::Tap: return flows_.CreateFlow(reward);
        case ShownRewardFlow::Claim: return flows_.CreateAutoOpenClaimFlow(reward);
        case ShownRewardFlow::Auto: return flows_.CreateAutoOpenFlow(reward);
        case ShownRewardFlow::Float: break;
    }
    return flows_.CreateFloatAwayFlow(reward, viewStack_.TopView()->Root());
}

// From here on, prints the events of all reward flows.
void GiveRewardsCommand::PrintEvents() {
    const auto tell = [](Event<>& event, const char* name) {
        return event.Connect([name] { PrintLine(name); });
    };
    connections_.clear();
    connections_.push_back(tell(events_.RewardFlowStarted, "started"));
    connections_.push_back(tell(events_.RewardFlowRewardsShown, "shown"));
    connections_.push_back(tell(events_.RewardFlowRewardsWillAnimate, "animate"));
    connections_.push_back(tell(events_.RewardFlowEnded, "ended"));
}
