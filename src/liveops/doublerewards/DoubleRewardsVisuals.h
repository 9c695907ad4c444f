// The icon of the double rewards item, and the way in which doubled rewards are shown.
#pragma once
#include "IDoubleRewards.h"
#include "IMainRewardsMergedRewardsHandler.h"
#include "economy/visuals/IGameItemVisualsFactory.h"
#include "level/rewards/ILevelRewardsModifiers.h"
#include "rewards/core/IRewardIconAmountTextProvider.h"
#include "rewards/effects/ILayoutGridRewardFlowsFactory.h"

// Returns null for items of other domains, so a caller can go on to another factory.
struct DoubleRewardsGameItemVisualFactory : IGameItemVisualsFactory {
    std::unique_ptr<Node> TryCreateVisuals(const GameItemId& gameItemId) override;
};

// Shows the amount as a time.
struct DoubleRewardsRewardIconAmountTextProvider : IRewardIconAmountTextProvider {
    std::optional<std::string> TryGetAmountText(
        const GameItemAmount& gameItemAmount) const override;
};

// Only lets one icon fly, whatever the amount.
struct DoubleRewardsAmountToSpawnModifier : IAmountToSpawnModifier {
    // Compares the whole id, unlike the two types above, which look at the domain alone. Text that
    // can't be parsed as an id gives false.
    bool CanModifyAmountOf(std::string_view gameItemId) const override;
    int ModifyAmountOf(std::string_view gameItemId, int originalAmount) const override {
        // Checked again here, so that a call for another item gives its amount back unchanged.
        return CanModifyAmountOf(gameItemId) ? 1 : originalAmount;
    }
};

// Lets the counters of doubled rewards start at half the amount.
class MainRewardsMergedRewardsHandlerForDoubleRewards : public IMainRewardsMergedRewardsHandler {
public:
    MainRewardsMergedRewardsHandlerForDoubleRewards(
        const ILevelRewardsModifiersAffectedItemsReminder& affectedItems,
        const ILevelRewardsModifiersMultiplierForCurrentAttempt& attempt,
        const ILevelRewardsModifiersDifficultyMultiplierProvider& difficulty)
        : affectedItems_(affectedItems), attempt_(attempt), difficulty_(difficulty) {}
    // Changes the entries in place, setting startAmount and multiplier for affected items. Other
    // entries and the added amounts stay as they are.
    void HandleMergedRewards(std::vector<LevelCompletedRewardData>& rewards) override;

private:
    const ILevelRewardsModifiersAffectedItemsReminder& affectedItems_;
    // Expected to contain the difficulty's multiplier as a factor; otherwise the integer division
    // would lose a remainder.
    const ILevelRewardsModifiersMultiplierForCurrentAttempt& attempt_;
    const ILevelRewardsModifiersDifficultyMultiplierProvider& difficulty_;
};

// Creates rows for the tooltip that explains what a level pays.
class DoubleRewardsAffectedItemsVisualsBuilder : public IDoubleRewardsAffectedItemsVisualsBuilder {
public:
    static constexpr auto itemPath = "DoubleRewards/DoubleRewardsTooltipItem";

    DoubleRewardsAffectedItemsVisualsBuilder(
        IGameItemVisualsFactory& visuals,
        const ILevelRewardsModifiersAffectedItemsMainProvider& affectedItems,
        const ILevelRewardsModifiersCombinedMultiplierRegistry& multipliers)
        : visuals_(visuals), affectedItems_(affectedItems), multipliers_(multipliers) {}
    // Builds new nodes on each call and hands them to the caller. There may be fewer than there
    // are affected items, since those without visuals are left out.
    std::vector<std::unique_ptr<Node>> CreateVisuals() override;

private:
    IGameItemVisualsFactory& visuals_;
    const ILevelRewardsModifiersAffectedItemsMainProvider& affectedItems_;
    // The registry is kept instead of the multiplier it returns, so one registered after
    // construction is used as well.
    const ILevelRewardsModifiersCombinedMultiplierRegistry& multipliers_;
};

// Owns the three handlers for the item and registers them when constructed. The registries are
// given these very members, so the object must live for as long as they may be called.
struct DoubleRewardsItemVisuals {
    DoubleRewardsItemVisuals(IGameItemVisualsFactoryRegistry& visuals,
                             IRewardIconAmountTextProviderRegistry& amountTexts,
                             IAmountToSpawnModifierRegistry& amountsToSpawn) {
        visuals.Register(visualFactory_);
        amountTexts.Register(amountText_);
        amountsToSpawn.Register(amountToSpawn_);
    }

private:
    DoubleRewardsGameItemVisualFactory visualFactory_;
    const DoubleRewardsRewardIconAmountTextProvider amountText_;
    const DoubleRewardsAmountToSpawnModifier amountToSpawn_;
};
