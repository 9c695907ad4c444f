#include "SeasonPassCommands.h"

#include "SeasonPassRules.h"
#include "SeasonPassSystemComposer.h"
#include "economy/shop/Purchase.h"
#include "foundation/console/commands.h"
#include "foundation/text/format.h"
#include "level/session/LevelPlayingContext.h"

#include <algorithm>

namespace {
NAMED_ENUM(SeasonKind, free, bought)
constexpr auto noSeason = "No season is on";
}  // namespace

SeasonPassCommands::SeasonPassCommands(Commands& commands, SeasonPassSystemComposer& season,
                                       SeasonPassRules& rules)
    : commands_(commands), services_(season), rules_(rules) {
    commands.Add("Season.Print",
                 "Prints the season, its seconds left, the points, the player's stage and the last "
                 "one, how many rewards can be claimed, whether the pass is bought, and the vault",
                 [this] { Print(); });
    commands.Add("Season.Claim",
                 "Claims the reward of a stage and a row, or all that can be claimed",
                 {{"stage"}, {"tier"}},
                 [this](std::optional<int> stage, std::optional<int> tier) { Claim(stage, tier); });
    commands.Add("Season.Buy",
                 "Buys a pass as its button does. The store then asks for confirmation",
                 {{"product"}}, [this](std::string product) { Buy(product); });
    commands.Add("Season.Play",
                 "Plays the calendar's next season without a view: wins as many levels as it "
                 "needs, claims half of the rewards, ends the season and prints what it has paid",
                 {{"how"}},
                 [this](std::optional<SeasonKind> how) { return Play(how == SeasonKind::bought); });
}

void SeasonPassCommands::Print() const {
    const auto season = services_.seasonPassFeatureActivation.GetActiveFeatureData();
    if (!season) return PrintLine("season none");
    const auto stages = services_.setupRetriever.GetStageSetups();
    PrintLine(Format("season {0} {1}", season->Id,
                     services_.activeFeatureQuerier.GetActiveFeatureSecondsLeft()));
    PrintLine(Format("points {0}", services_.pointsStorage.GetPoints()));
    PrintLine(Format("stage {0} {1}", services_.stageResolver.GetCurrentStageNumber(),
                     int(stages.size()) - 1));
    PrintLine(Format("claimable {0}",
                     services_.rewardModelFactory.Create()->GetClaimableRewards().size()));
    PrintLine(Format("bought {0}",
                     services_.seasonPassPurchaser.HasPurchasedSeasonPass() ? "yes" : "no"));
    PrintLine(Format("vault {0} {1}", rules_.vault.GetVaultFillAmount(),
                     rules_.vault.Setup().Capacity()));
}

// ---------------------------------------------------------------- rewards
static void PrintClaimedReward(const SeasonPassRewardState& reward) {
    PrintLine(Format("claimed {0} {1}", reward.Identifier.Stage, reward.Identifier.Tier));
}

void SeasonPassCommands::Claim(std::optional<int> stage, std::optional<int> tier) {
    if (!services_.activeFeatureQuerier.HasActiveFeature()) return commands_.Fail(noSeason);
    if (!stage) return ClaimAll();
    const auto model = services_.rewardModelFactory.Create();
    const SeasonPassRewardState* const reward = model->GetRewardState({*stage, tier.value_or(0)});
    const auto refuse = [&](const char* why) {
        commands_.Fail(Format("The reward {0} {1} {2}", *stage, tier.value_or(0), why));
    };
    if (!reward || !reward->HasRewards()) return refuse("doesn't exist");
    if (reward->IsClaimed) return refuse("has already been claimed");
    if (reward->IsLocked) return refuse("is still locked");
    services_.rewardClaimer.ClaimReward(*reward);
    PrintClaimedReward(*reward);
}

void SeasonPassCommands::ClaimAll() {
    for (const auto& reward : services_.rewardModelFactory.Create()->GetClaimableRewards()) {
        services_.rewardClaimer.ClaimReward(reward);
        PrintClaimedReward(reward);
    }
}

void SeasonPassCommands::Buy(const std::string& product) {
    if (!services_.activeFeatureQuerier.HasActiveFeature()) return commands_.Fail(noSeason);
    const auto passes = services_.purchaseFactory.GetPurchasablePasses();
    const auto found = std::ranges::find(passes, product, &SeasonPassPurchasablePass::Identifier);
    if (found == passes.end())
        return commands_.Fail(Format("The season has no pass \"{0}\"", product));
    if (services_.seasonPassPurchaser.HasPurchasedSeasonPass())
        return commands_.Fail("The pass has already been bought");
    if (!found->IsAvailable)
        return commands_.Fail(Format("\"{0}\" isn't for sale at this stage", product));
    if (services_.seasonPassPurchaser.IsPurchasing())
        return commands_.Fail("Another purchase is still open");
    services_.seasonPassPurchaser.PurchaseSeasonPass(found->Purchase);
}

// ---------------------------------------------------------------- a whole season
void SeasonPassCommands::BuyForFree() {
    const auto passes = services_.purchaseFactory.GetPurchasablePasses();
    if (!passes.empty())
        services_.seasonPassPurchaser.PurchaseSeasonPass(
            std::make_shared<FreePurchase>(passes.front().Purchase->Rewards));
}

void SeasonPassCommands::WinUntilLastStage() {
    const auto stages = services_.setupRetriever.GetStageSetups();
    const LevelPlayingContext level(PlayFlowIdentifiers::Main, "Normal", "Normal");
    for (int wins = stages.empty() ? 0 : stages.back().RequiredPoints; wins > 0; --wins)
        rules_.levelPoints.GivePointsForWin(level);
}

Routine SeasonPassCommands::Play(bool isBought) {
    if (services_.seasonPassFeatureActivation.HasActiveFeature()) {
        commands_.Fail("Another season is still on");
        co_return;
    }
    co_yield commands_.Run("Service.Begin season-pass-2");
    if (!commands_.Failure().empty()) co_return;
    services_.seasonPassFeatureActivation.ActivateFeature();
    if (!services_.seasonPassFeatureActivation.HasActiveFeature()) {
        commands_.Fail("The calendar has no season that can begin");
        co_return;
    }
    services_.introShownStorage.MarkIntroAsShown();
    if (isBought) BuyForFree();
    while (services_.seasonPassPurchaser.IsPurchasing()) co_yield NextStep;
    WinUntilLastStage();

    GameItemAmountBag paid;
    bool takes = false;
    for (const auto& reward : services_.rewardModelFactory.Create()->GetClaimableRewards()) {
        if (takes = !takes; !takes) continue;
        services_.rewardClaimer.ClaimReward(reward);
        paid.AddRange(reward.ItemsPackage->items);
    }
    paid.AddRange(rules_.unclaimedRewardFlow.GrantRewardsAndEnd());
    for (const GameItemAmount& one : paid.Items())
        PrintLine(Format("paid {0} {1}", one.amount, ToText(one.id)));
}
