/*
 * Moves the run through its tiers and gives out their rewards. A cleared board raises the tier
 * index, which makes the chest of the tier just finished claimable, and a claim is then noted in
 * the run. ListRewards combines both into one state for each chest. Progress is read from the run
 * at each call, so a merge takes effect without any refresh.
 */
#include "FindHiddenItemsProgression.h"

#include "economy/items/IInventoryService.h"
#include "economy/items/InventoryItem.h"
#include "foundation/collections/contains.h"

// The next tier begins in the same call that finds the last thing.
FindHiddenItemsProgression::FindHiddenItemsProgression(
    IHiddenItemsEvents& events, const IFindHiddenItemsActivator& activator,
    FindHiddenItemsPersistedState& state, const FindHiddenItemsGameboardFactory& gameboards,
    IFindHiddenItemsContent& content, const IInventoryService& inventory)
    : state_(state),
      gameboards_(gameboards),
      content_(content),
      inventory_(inventory),
      cleared_(events.GameboardCleared.Connect([this, &events, &activator] {
          // Keeps the index from passing the number of tiers: with 3 tiers it goes from 0 to 3 and
          // stays there.
          if (!activator.IsActive() || IsMaximumTierReached()) return;
          state_.Set([](auto& run) { ++run.CurrentTierIndex; });
          // Raised after the change is saved, so that listeners already read the new tier.
          events.ProgressionChanged.Raise();
      })) {}

int FindHiddenItemsProgression::CurrentTierIndex() const {
    // The saved index may be higher than the settings allow: 5 with 3 tiers gives 3.
    return std::min(state_.Get()->CurrentTierIndex, TierCount());
}

float FindHiddenItemsProgression::CurrentProgression() const {
    // Avoids a division by zero if there are no tiers. Otherwise 1 finished tier of 4 gives 0.25.
    return TierCount() < 1 ? 0 : float(CurrentTierIndex()) / float(TierCount());
}

bool FindHiddenItemsProgression::CanClearCurrentTier() const {
    // After the last tier there is no board to count, and GetGameboardAsset would fall back to the
    // first one.
    const auto* const boards = content_.AreAssetsAvailable() && !IsMaximumTierReached()
                                   ? content_.FindComposition(TierCount())
                                   : nullptr;
    // Asks for a broom for each heap left, even though the things may be found with fewer.
    return boards &&
           inventory_.GetAmount(InventoryItem::FindHiddenItemsObstacleRemover) >=
               gameboards_.CountObstaclesOn(boards->GetGameboardAsset(CurrentTierIndex()));
}

void FindHiddenItemsProgression::SetCurrentTierIndex(int index) {
    state_.Set([tier = std::clamp(index, 0, TierCount())](auto& run) {
        // Otherwise these chests would show as claimed when the player reaches them again. With
        // tiers 0, 1 and 2 claimed, going to tier 1 keeps only 0.
        std::erase_if(run.TiersClaimed, [=](int claimed) { return claimed >= tier; });
        run.CurrentTierIndex = tier;
        // The old board belongs to another tier; without it, the next one opens fully covered.
        run.GameboardState = {};
    });
}

// ---------------------------------------------------------------- rewards
bool FindHiddenItemsRewards::HasRewardsForTier(int tierIndex) const {
    const auto run = state_.Get();
    // A tier pays out once the index has passed it: at index 2, those are tiers 0 and 1.
    return tierIndex >= 0 && tierIndex < std::min(run->CurrentTierIndex, TierCount()) &&
           !Contains(run->TiersClaimed, tierIndex);
}

GameItemsPackage FindHiddenItemsRewards::GetRewardsForTier(int tierIndex) const {
    const auto tiers = state_.RewardTiers();
    // A negative tier becomes a huge index and gets an empty package.
    const auto index = std::size_t(tierIndex);
    return index < tiers.size() ? tiers[index].Rewards : GameItemsPackage();
}

void FindHiddenItemsRewards::ClaimRewardsForTier(int tierIndex) {
    if (!HasRewardsForTier(tierIndex)) return;
    // Noted before the event, so a listener that claims the same tier again is turned away.
    state_.Set([=](auto& run) { run.TiersClaimed.push_back(tierIndex); });
    events_.RewardCollected.Raise(tierIndex);
}

std::vector<FindHiddenItemsReward> ListRewards(const IFindHiddenItemsRewards& rewards,
                                               const IFindHiddenItemsProgression& progression) {
    using enum FindHiddenItemsReward::ClaimState;
    std::vector<FindHiddenItemsReward> all;
    // Locked is tested first, because HasRewardsForTier is false for locked and for claimed tiers
    // alike.
    for (int tier = 0; tier < rewards.TierCount(); ++tier)
        all.push_back({.Items = rewards.GetRewardsForTier(tier),
                       .Availability = tier >= progression.CurrentTierIndex() ? Locked
                                       : rewards.HasRewardsForTier(tier)      ? Claimable
                                                                              : Claimed,
                       .TierIndex = tier});
    return all;
}
