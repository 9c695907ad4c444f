#include "BattleRoyaleActivator.h"

#include "boot/configuration/IConfigGetter.h"
#include "level/next/IMainProgressionModel.h"

BattleRoyaleActivation::BattleRoyaleActivation(const IMainProgressionModel& mainProgression,
                                               const IConfigGetter<BattleRoyaleConfig>& config,
                                               IFeatureManager& features,
                                               BattleRoyaleFeatureHandler& handler,
                                               IAnalytics& analytics)
    : FeatureActivationBase(features, handler),
      mainProgression_(mainProgression),
      config_(config),
      errorReporter_(analytics, "BattleRoyaleUnplayable") {
    features.RegisterFeatureHandler(handler);
}

bool BattleRoyaleActivation::FeatureEnabled() const { return config_.Get()->FeatureEnabled; }

bool BattleRoyaleActivation::ShouldActivateFeatureInternal(
    const BattleRoyaleMetaData& metaData) const {
    if (mainProgression_.GetProgress() + 1 < config_.Get()->UnlocksAtLevel) return false;
    const std::string problem = metaData.FindProblem();
    if (problem.empty()) return true;
    if (const auto available = featureManager.GetAvailableFeature(featureHandler))
        errorReporter_.Report(available->Id, problem);
    return false;
}

void BattleRoyaleActivation::SetupFeatureInstance(ActivatedFeatureInstanceData&) {
    const auto run = GetFeatureInstanceData<BattleRoyaleInstanceCustomData>();
    if (!run) return;
    run->ProgressionState = BattleRoyaleProgressionState::Ready;
    run->CurrentAttempt = run->Progress = run->NumberOfPlayersInCurrentRun = 0;
    run->RewardClaimed = false;
    run->GameCustomData = Json::Table({});
    featureManager.Save();
}

// ---------------------------------------------------------------- the activator
BattleRoyaleActivator::BattleRoyaleActivator(BattleRoyaleActivation& activation)
    : activation_(activation),
      activated_(activation.FeatureActivated.Connect(
          [this](ActivatedFeatureInstanceData& run) { FeatureActivated.Raise(run); })),
      deactivated_(activation.FeatureDeactivated.Connect(
          [this](ActivatedFeatureInstanceData& run) { FeatureDeactivated.Raise(run); })) {}

bool BattleRoyaleActivator::ShouldDeactivate() const {
    if (!activation_.HasActiveFeature()) return false;
    return !activation_.FeatureEnabled() || activation_.ShouldDeactivateFeature();
}
