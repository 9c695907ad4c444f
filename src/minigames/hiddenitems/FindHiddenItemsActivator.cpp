#include "FindHiddenItemsActivator.h"

#include "boot/configuration/IConfigGetter.h"
#include "level/next/IMainProgressionModel.h"

FindHiddenItemsActivation::FindHiddenItemsActivation(
    const IMainProgressionModel& mainProgression,
    const IConfigGetter<FindHiddenItemsConfig>& config, IFeatureManager& features,
    FindHiddenItemsFeatureHandler& handler, IFindHiddenItemsContent& content, IAnalytics& analytics)
    : FeatureActivationBase(features, handler),
      mainProgression_(mainProgression),
      config_(config),
      content_(content),
      faults_(analytics, "FindHiddenItemsUnplayable") {
    features.RegisterFeatureHandler(handler);
}

bool FindHiddenItemsActivation::FeatureEnabled() const { return config_.Get()->FeatureEnabled; }

bool FindHiddenItemsActivation::ShouldActivateFeatureInternal(
    const FindHiddenItemsMetaData& metaData) const {
    return mainProgression_.GetProgress() + 1 >= config_.Get()->UnlocksAtLevel &&
           content_.AreAssetsAvailable() && IsPlayable(int(metaData.RewardTiers.size()));
}

bool FindHiddenItemsActivation::IsPlayable(int tiers) const {
    const std::string problem = content_.FindProblem(tiers);
    if (problem.empty()) return true;
    const auto available = featureManager.GetAvailableFeature(featureHandler);
    if (available) faults_.Report(available->Id, problem);
    return false;
}

bool FindHiddenItemsPreviewQuery::CanShowPreview() const {
    constexpr int levelsAhead = 10;
    const int missing = config_.Get()->UnlocksAtLevel - (mainProgression_.GetProgress() + 1);
    return missing >= 0 && missing <= levelsAhead;
}

// ---------------------------------------------------------------- the activator
FindHiddenItemsActivator::FindHiddenItemsActivator(FindHiddenItemsActivation& activation)
    : activation_(activation),
      activated_(activation.FeatureActivated.Connect(
          [this](ActivatedFeatureInstanceData& run) { FeatureActivated.Raise(run); })),
      deactivated_(activation.FeatureDeactivated.Connect(
          [this](ActivatedFeatureInstanceData& run) { FeatureDeactivated.Raise(run); })) {}

bool FindHiddenItemsActivator::TryActivate() {
    if (!activation_.ShouldActivateFeature()) return false;
    FeatureWillActivate.Raise();
    activation_.ActivateFeature();
    return true;
}

bool FindHiddenItemsActivator::ShouldDeactivate() const {
    return IsActive() && (!activation_.FeatureEnabled() || activation_.ShouldDeactivateFeature());
}

bool FindHiddenItemsActivator::TryDeactivate() {
    if (!ShouldDeactivate()) return false;
    activation_.DeactivateFeature();
    return true;
}
