#include "BattleRoyaleSprints.h"

#include "EliminationAlgorithms.h"
#include "economy/grants/IGameItemsDistributor.h"
#include "foundation/text/format.h"
#include "foundation/values/counting.h"

#include <algorithm>

BattleRoyaleSprints::BattleRoyaleSprints(BattleRoyalePersistedState& state,
                                         IBattleRoyaleActivator& activator,
                                         BattleRoyalePlayerElimination& elimination,
                                         IBattleRoyaleEvents& events,
                                         const IFeatureActivation& activation,
                                         ITimeTracker& timeTracker)
    : state_(state),
      elimination_(elimination),
      events_(events),
      activation_(activation),
      cooldown_(timeTracker),
      activated_(activator.FeatureActivated.Connect([this](auto&) { cooldown_.Stop(); })),
      deactivated_(activator.FeatureDeactivated.Connect([this](auto&) { cooldown_.Stop(); })),
      pauseEnded_(cooldown_.Expired.Connect([this, &activator] {
          // Another device may have started a new sprint in the meantime.
          if (activator.IsActive() &&
              state_.ProgressionState() == BattleRoyaleProgressionState::Failed)
              ResetSprint();
      })) {}

bool BattleRoyaleSprints::IsInProgress() const {
    return state_.ProgressionState() == BattleRoyaleProgressionState::InProgress;
}

void BattleRoyaleSprints::StartSprint() {
    const BattleRoyaleMetaData metaData = state_.GetMetaData();
    state_.Set([&](auto& run) {
        run.RewardClaimed = false;
        run.CurrentAttempt = IncrementClamped(run.CurrentAttempt);
        run.Progress = 0;
        run.NumberOfPlayersInCurrentRun = metaData.StartingNumberOfPlayers;
        run.ProgressionState = BattleRoyaleProgressionState::InProgress;
    });
    if (metaData.UsePrecalculatedAlgorithm) elimination_.Calculate();
    events_.SprintStarted.Raise();
}

void BattleRoyaleSprints::UpdateSprint(const ProgressionData& progressionData) {
    if (IsInProgress()) CountWonLevel(progressionData);
    events_.SprintUpdated.Raise();
}

void BattleRoyaleSprints::CountWonLevel(const ProgressionData& won) {
    const int required = state_.ProgressRequiredForCompletion();
    state_.Set([&](auto& run) {
        run.Progress = IncrementClamped(run.Progress);
        run.NumberOfPlayersInCurrentRun =
            won.Method == SurvivalCalculationMethod::Absolute
                ? won.RemainingPlayers
                : CalculateSurvivingPlayers(run.NumberOfPlayersInCurrentRun, won.SurvivalRate);
        if (run.Progress >= required)
            run.ProgressionState = BattleRoyaleProgressionState::Completed;
    });
}

void BattleRoyaleSprints::TerminateSprint() {
    if (IsInProgress()) {
        state_.Set([](auto& run) { run.ProgressionState = BattleRoyaleProgressionState::Failed; });
        const BattleRoyaleMetaData metaData = state_.GetMetaData();
        if (metaData.CooldownTimerEnabled) cooldown_.Start(metaData.CooldownTimeDuration);
    }
    events_.SprintFailed.Raise();
}

void BattleRoyaleSprints::ResetSprint() {
    state_.Set([](auto& run) { run.ProgressionState = BattleRoyaleProgressionState::Ready; });
    events_.SprintReset.Raise();
}

int BattleRoyaleSprints::GetSecondsLeft() const {
    return activation_.HasActiveFeature() ? std::max(0, activation_.GetSecondsLeft()) : 0;
}

// ---------------------------------------------------------------- the prize
BattleRoyaleRewards::BattleRoyaleRewards(BattleRoyalePersistedState& state,
                                         IGameItemsDistributor& distributor,
                                         IBattleRoyaleEvents& events, IFeatureEvents& features)
    : state_(state),
      distributor_(distributor),
      events_(events),
      featureDropped_(features.OnFeatureDropped.Connect(
          [this](const FeatureData& run, const UnpaidPrizesGetter& getRest) {
              if (run.Type != BattleRoyaleFeatureHandler::type) return;
              for (const auto& prize : getRest([this] { return GetDuePrizes(); }))
                  distributor_.Distribute(prize);
          })) {}

GameItemsPackage BattleRoyaleRewards::GetFinalReward() const {
    GameItemsPackage share = GetRewards();
    if (!share.items.empty())
        share.items.front().amount /= std::max(1, state_.NumberOfPlayersInCurrentRun());
    return share;
}

// Returns the prize with the same common name for all attempts of a run, because each device counts
// its own attempts and the prize is only paid once. The name ends with 1 because older versions put
// the attempt's number there.
GameItemsDistributionPackage BattleRoyaleRewards::GetSprintPrize() const {
    return {GetFinalReward(), "battle-royale", state_.RunId() + " 1"};
}

std::vector<GameItemsDistributionPackage> BattleRoyaleRewards::GetDuePrizes() const {
    if (state_.ProgressionState() != BattleRoyaleProgressionState::Completed || HasClaimedRewards())
        return {};
    return {GetSprintPrize()};
}

void BattleRoyaleRewards::GiveRewards() {
    const GameItemsDistributionPackage prize = GetSprintPrize();
    distributor_.Distribute(prize);
    events_.RewardsDistributed.Raise(prize.package);
}
