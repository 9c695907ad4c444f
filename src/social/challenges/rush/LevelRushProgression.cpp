/*
 * Keeps the player's position, attempts and claimed presents in the stored state of the run. Level
 * results come in through the connections, change the state in a single Set, and only then raise
 * events, so listeners read the new values. The getters correct stored numbers that don't fit the
 * current tiers instead of trusting them. LevelRushRewards works on the same state and offers the
 * presents of the streets that have been finished.
 */
#include "LevelRushProgression.h"

#include "boot/configuration/IConfigGetter.h"
#include "foundation/collections/contains.h"

// Returns a copy, with zeros if there is no stored run. Changes to it are lost, so write through
// Set.
LevelRushInstanceCustomData LevelRushPersistedState::Data() const {
    const auto data = features_.GetFeatureInstanceCustomData(handler_);
    return data ? *data : LevelRushInstanceCustomData();
}

std::vector<LevelRushTier> LevelRushPersistedState::Tiers() const {
    const auto metaData = features_.GetFeatureInstanceMetaData(handler_);
    return metaData ? metaData->Tiers : std::vector<LevelRushTier>();
}

// ---------------------------------------------------------------- the progress
// Refills the attempts if they're missing: the game may have been closed just after the run
// started.
LevelRushProgression::LevelRushProgression(const IConfigGetter<LevelRushConfig>& config,
                                           ILevelRushClientLevelResult& levels,
                                           LevelRushPersistedState& state,
                                           ILevelRushActivator& activator)
    : config_(config),
      state_(state),
      activator_(activator),
      activated_(activator.FeatureActivated.Connect([this](auto&) {
          // Attempts are filled first, so listeners of FeatureProgressed already see the full
          // number.
          RefillAttempts();
          FeatureProgressed.Raise();
      })),
      succeeded_(levels.LevelSucceeded.Connect([this] { OnLevelSucceeded(); })),
      failed_(levels.LevelFailed.Connect([this] { OnLevelFailed(); })) {
    if (AttemptsRemaining() < 1) RefillAttempts();
}

int LevelRushProgression::AttemptsAllowed() const {
    // A configured 0 or less still gives one attempt.
    return std::max(1, config_.Get()->AttemptsPerTier);
}

void LevelRushProgression::RefillAttempts() {
    state_.Set([this](auto& run) { run.AttemptsRemaining = AttemptsAllowed(); });
}

int LevelRushProgression::CurrentTierIndex() const {
    // If 5 is stored but the run has just 3 streets, the result is 3, which means that all are
    // done.
    return std::min(state_.Data().CurrentTierIndex, state_.TierCount());
}

int LevelRushProgression::SuccessesRequiredThisTier() const {
    const auto tiers = state_.Tiers();
    const auto current = std::size_t(state_.Data().CurrentTierIndex);
    return current < tiers.size() ? tiers[current].NumberOfLevelsToComplete : 0;
}

// The stored number may be too large if it comes from another device or an older calendar.
int LevelRushProgression::SuccessThisTier() const {
    // The upper limit is one less than required, so at least one more win is needed: a stored 5 in
    // a street of 3 levels becomes 2. The inner max keeps the limit from being -1 when all streets
    // are done, which std::clamp doesn't allow.
    return std::clamp(state_.Data().SuccessCurrentTier, 0,
                      std::max(0, SuccessesRequiredThisTier() - 1));
}

int LevelRushProgression::CurrentStage() const {
    int stage = SuccessThisTier();
    const auto tiers = state_.Tiers();
    // The clamped index keeps this within the tiers. With streets of 3, 4 and 5 levels, one win in
    // the third gives 1 + 3 + 4 = 8.
    for (int i = 0; i < CurrentTierIndex(); ++i)
        stage += tiers[std::size_t(i)].NumberOfLevelsToComplete;
    return stage;
}

// Also true if no run is active.
bool LevelRushProgression::IsComplete() const {
    return activator_.HasExpired() || CurrentTierIndex() >= state_.TierCount();
}

void LevelRushProgression::OnLevelSucceeded() {
    if (IsComplete()) return;
    const int won = SuccessThisTier() + 1, required = SuccessesRequiredThisTier();
    state_.Set([&](auto& run) {
        run.SuccessCurrentTier = won;
        // With 2 of 3 levels won, another win gives 3 and falls through to the next street, with
        // no wins and full attempts.
        if (won < required) return;
        ++run.CurrentTierIndex;
        run.SuccessCurrentTier = 0;
        run.AttemptsRemaining = AttemptsAllowed();
    });
    FeatureProgressed.Raise();
}

// Progress in earlier streets is kept.
void LevelRushProgression::OnLevelFailed() {
    if (IsComplete()) return;
    // The stage must be read before Set, which may erase the wins it is counted from.
    const int stageBefore = CurrentStage(), left = AttemptsRemaining() - 1;
    state_.Set([&](auto& run) {
        // With 3 attempts, two losses leave 2 and then 1. The third refills them to 3 and takes
        // away the wins in this street.
        run.AttemptsRemaining = left > 0 ? left : AttemptsAllowed();
        if (left < 1) run.SuccessCurrentTier = 0;
    });
    // Raised whenever the attempts run out, even if there were no wins to lose.
    if (left < 1) FeatureRegressed.Raise(stageBefore);
}

// ---------------------------------------------------------------- presents
bool LevelRushRewards::HasRewardsForTier(int tierIndex) const {
    const LevelRushInstanceCustomData run = state_.Data();
    // A street's present is available once the player has moved past it. The time left isn't
    // checked, so presents can still be claimed between the expiry and the end of the run.
    return tierIndex >= 0 && tierIndex < std::min(run.CurrentTierIndex, TierCount()) &&
           !Contains(run.TiersClaimed, tierIndex);
}

GameItemsPackage LevelRushRewards::GetRewardsForTier(int tierIndex) const {
    const auto tiers = state_.Tiers();
    // A negative index becomes a huge number here, so it gets the empty package like any other
    // index out of range.
    const auto index = std::size_t(tierIndex);
    return index < tiers.size() ? tiers[index].Rewards : GameItemsPackage();
}

void LevelRushRewards::ClaimRewardsForTier(int tierIndex) {
    // A second claim for the same street does nothing and raises nothing.
    if (!HasRewardsForTier(tierIndex)) return;
    // Only records the claim; the items aren't granted here. Read the rewards separately with
    // GetRewardsForTier, which ignores whether they were claimed.
    state_.Set([=](auto& run) { run.TiersClaimed.push_back(tierIndex); });
    TierClaimed.Raise(tierIndex);
}
