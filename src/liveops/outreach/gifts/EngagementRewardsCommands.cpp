#include "EngagementRewardsCommands.h"

#include "EngagementRewards.h"
#include "foundation/console/commands.h"
#include "foundation/text/format.h"

namespace {
Routine GetRewards(IEngagementRewards* rewards, std::vector<std::string> identifiers) {
    for (const std::string& identifier : identifiers) {
        PrintLine("Fetch reward for identifier: " + identifier);
        const EnumeratorResult<EngagementReward> reward;
        co_yield rewards->GetReward(identifier, reward);
        if (!reward.value.WasRequestSuccessful) {
            PrintLine("Rewards could not be fetched this time.");
            continue;
        }
        PrintLine("Network=" + reward.value.Network);
        for (const GameItem& item : reward.value.Rewards)
            PrintLine(Format("Reward gameItem=Type={0}, Id={1}, Amount={2}", item.ItemType,
                             item.ItemId, item.Amount));
    }
}

Routine ConsumeRewards(IEngagementRewards* rewards, std::vector<std::string> identifiers) {
    for (const std::string& identifier : identifiers) {
        PrintLine("Consume reward for identifier: " + identifier);
        const EnumeratorResult<EngagementRewardConsumeResult> claim;
        co_yield rewards->ConsumeReward(identifier, claim);
        const bool succeeded = claim.value.WasRequestSuccessful && claim.value.Claimed;
        PrintLine(succeeded ? "Consume succeeded" : "Consume failed");
    }
}

using Work = Routine (*)(IEngagementRewards*, std::vector<std::string>);

Routine WaitFor(const Fiber* work) {
    while (!work->IsTerminated()) co_yield NextStep;
}

// Runs until the work is done. Does nothing if the same work is already running.
Routine RunOnce(Fiber& fiber, IEngagementRewards& rewards, Work work) {
    auto identifiers = rewards.GetRewardIdentifiers();
    if (identifiers.empty()) return PrintLine("No rewards identifiers"), Routine();
    if (!fiber.IsTerminated()) return {};
    fiber.Start(work(&rewards, std::move(identifiers)));
    return WaitFor(&fiber);
}
}  // namespace

EngagementRewardsCommands::EngagementRewardsCommands(Commands& commands,
                                                     IEngagementRewards& engagementRewards) {
    commands.Add("EngagementRewards.PrintPendingRewardIdentifiers",
                 "Logs all pending reward identifiers.", [&engagementRewards] {
                     const auto identifiers = engagementRewards.GetRewardIdentifiers();
                     if (identifiers.empty()) PrintLine("No Reward Identifiers.");
                     for (const std::string& identifier : identifiers)
                         PrintLine("Reward Identifier=" + identifier);
                 });
    commands.Add(
        "EngagementRewards.GetRewards", "Logs all pending rewards.",
        [this, &engagementRewards] { return RunOnce(getting_, engagementRewards, GetRewards); });
    commands.Add("EngagementRewards.ConsumeRewards", "Consume all pending rewards.",
                 [this, &engagementRewards] {
                     return RunOnce(consuming_, engagementRewards, ConsumeRewards);
                 });
}
