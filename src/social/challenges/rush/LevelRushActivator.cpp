/*
 * Decides when a mail run may start, be announced and end, in layers. LevelRushActivation judges
 * the configuration, the player's level and the data of the run, and LevelRushActivator adds the
 * check for the art and raises the events that other modules listen to. The lock and the
 * activation share one test of the player's level, so they agree on when the feature opens. The
 * preview builds on IsScheduled, which leaves out both level and art.
 */
#include "LevelRushActivator.h"

#include "boot/configuration/IConfigGetter.h"
#include "level/next/IMainProgressionModel.h"
#include "liveops/features/FeatureLocks.h"

// Compares the next level, not the progress itself. If the run unlocks at 39, progress of 38 is
// enough and 37 is not.
static bool IsReached(const LevelRushConfig& config, const IMainProgressionModel& progress) {
    return progress.GetProgress() + 1 >= config.UnlocksAtLevel;
}

LevelRushLock::LevelRushLock(FeatureLocks& locks, const IConfigGetter<LevelRushConfig>& config,
                             const IMainProgressionModel& mainProgression) {
    // The function returns true while the feature is locked. It keeps references and reads the
    // configuration at each call, so both objects must outlive the lock.
    locks.Add(LevelRushFeatureHandler::type, [&config, &mainProgression] {
        return !config.Get()->FeatureEnabled || !IsReached(*config.Get(), mainProgression);
    });
}

LevelRushActivation::LevelRushActivation(const IMainProgressionModel& mainProgression,
                                         const IConfigGetter<LevelRushConfig>& config,
                                         IFeatureManager& features,
                                         LevelRushFeatureHandler& handler, IAnalytics& analytics)
    : FeatureActivationBase(features, handler),
      mainProgression_(mainProgression),
      config_(config),
      errorReporter_(analytics, "LevelRushUnplayable") {
    features.RegisterFeatureHandler(handler);
}

bool LevelRushActivation::FeatureEnabled() const { return config_.Get()->FeatureEnabled; }

bool LevelRushActivation::ShouldActivateFeatureInternal(const LevelRushMetaData& metaData) const {
    // The level is tested first, so this path doesn't report a faulty run for players who can't
    // start it yet.
    return IsReached(*config_.Get(), mainProgression_) && IsPlayable(metaData);
}

bool LevelRushActivation::IsScheduled() const {
    if (!FeatureEnabled() || !featureManager.CanActivateFeature(featureHandler)) return false;
    const auto available = featureManager.GetAvailableFeature(featureHandler);
    const auto metaData =
        available ? featureManager.GetFeatureInstanceMetaData<LevelRushMetaData>(*available)
                  : nullptr;
    // Missing metadata counts as not scheduled. A run with faulty tiers does too, so no preview
    // promises a run that can't start.
    return metaData && IsPlayable(*metaData);
}

bool LevelRushActivation::IsPlayable(const LevelRushMetaData& metaData) const {
    const std::string problem = metaData.FindProblem();
    if (problem.empty()) return true;
    // The report needs the id of the available run. Without one, the run is still refused, but
    // nothing is reported.
    if (const auto available = featureManager.GetAvailableFeature(featureHandler))
        errorReporter_.Report(available->Id, problem);
    return false;
}

// ---------------------------------------------------------------- the activator
LevelRushActivator::LevelRushActivator(LevelRushActivation& activation,
                                       const ILevelRushClientAssets& assets)
    : activation_(activation),
      assets_(assets),
      activated_(activation.FeatureActivated.Connect(
          [this](ActivatedFeatureInstanceData& run) { FeatureActivated.Raise(run); })),
      deactivated_(activation.FeatureDeactivated.Connect(
          [this](ActivatedFeatureInstanceData& run) { FeatureDeactivated.Raise(run); })) {}

bool LevelRushActivator::ShouldActivate() const {
    return activation_.ShouldActivateFeature() && assets_.AreAssetsAvailable();
}

bool LevelRushActivator::TryActivate() {
    if (!ShouldActivate()) return false;
    // Raised before the run is activated, for listeners that must act first. FeatureActivated
    // follows through the connection made in the constructor.
    FeatureWillActivate.Raise();
    activation_.ActivateFeature();
    return true;
}

bool LevelRushActivator::ShouldDeactivate() const {
    // Switching the feature off in the configuration also ends a run that still has time left.
    return IsActive() && (!activation_.FeatureEnabled() || activation_.ShouldDeactivateFeature());
}

bool LevelRushActivator::TryDeactivate() {
    if (!ShouldDeactivate()) return false;
    activation_.DeactivateFeature();
    return true;
}

// ---------------------------------------------------------------- the preview
bool LevelRushPreviewQuery::CanShowPreview() const {
    constexpr int levelsAhead = 10;  // less than in FeatureArchive.cpp: the button needs its art
    const int next = mainProgression_.GetProgress() + 1, opens = config_.Get()->UnlocksAtLevel;
    // If the run unlocks at 39, this holds while the next level is 29 to 39, so for progress of 28
    // to 38. The schedule is checked last, so outside this range no faulty run is looked up or
    // reported.
    return next >= opens - levelsAhead && next <= opens && activator_.IsScheduled();
}
