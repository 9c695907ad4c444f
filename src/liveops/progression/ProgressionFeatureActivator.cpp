/*
 * Combines the configuration's switch, the calendar, the assets and the player's level into the
 * decision to begin a run. Run resets the model and starts the activation, whose events come back
 * through the connections made in the constructor, to the client and to this class's own events. A
 * separate listener passes the results of levels straight to the client.
 */
#include "ProgressionFeatureActivator.h"

#include "IProgressionFeatureAssets.h"
#include "IProgressionFeatureClient.h"
#include "ProgressionFeaturesConfig.h"
#include "ProgressionFeaturesModel.h"
#include "level/next/IMainProgressionModel.h"
#include "level/session/ILevelSessionBasicEvents.h"

ProgressionFeatureActivator::ProgressionFeatureActivator(
    std::string featureId, IFeatureActivation& activation, const IProgressionFeatureAssets& assets,
    const IMainProgressionModel& progression, const IProgressionFeatureConfigGetter& config,
    IProgressionFeaturesModel& model, IProgressionFeatureClient& client)
    : featureId_(std::move(featureId)),
      activation_(activation),
      assets_(assets),
      progression_(progression),
      config_(config),
      model_(model),
      activated_(activation.FeatureActivated.Connect([this, &client](auto& instance) {
          // The client hears of the run before the listeners of this class's event. It's captured
          // by reference, so it must outlive the connection.
          client.OnFeatureActivated();
          FeatureActivated.Raise(instance);
      })),
      deactivated_(activation.FeatureDeactivated.Connect(
          [this](auto& instance) { FeatureDeactivated.Raise(instance); })) {}

// Does nothing until the run's theme is downloaded. Until then, the feature stays locked and the
// player's time doesn't start.
void ProgressionFeatureActivator::Run() {
    if (!ShouldActivate() || !assets_.ArePrerequisitesResolved()) return;
    // The entry can't be missing here: without one, UnlockLevel is -1 and ShouldActivate has
    // already returned false. The reset comes before ActivateFeature, so that the client begins
    // the run with a fresh model.
    model_.ResetForNewFeatureInstance(featureId_, *config_.TryGetConfig(featureId_));
    FeatureWillActivate.Raise();
    activation_.ActivateFeature();
}

bool ProgressionFeatureActivator::ShouldActivate() const {
    return IsEnabled() && HasNextRun() && assets_.AreAssetsAvailable() && IsUnlocked();
}

// ---------------------------------------------------------------- levels
int ProgressionFeatureActivator::UnlockLevel() const {
    const auto entry = config_.TryGetConfig(featureId_);
    return entry ? entry->UnlocksAtLevel : -1;
}

int ProgressionFeatureActivator::PreviewLevel() const {
    const auto entry = config_.TryGetConfig(featureId_);
    return entry ? entry->PreviewAtLevel : -1;
}

bool ProgressionFeatureActivator::IsUnlocked() const {
    const int level = UnlockLevel();
    return level >= 0 && progression_.GetProgress() >= level;
}

bool ProgressionFeatureActivator::ShouldPreview() const {
    const int level = PreviewLevel();
    // Progress counts levels won, so the next level is one higher. With a preview at 15 and
    // unlocking at 20, this is true from 14 to 19 wins.
    return level >= 0 && progression_.GetProgress() + 1 >= level && !IsUnlocked();
}

// ---------------------------------------------------------------- the configuration's switch
// Features with an activation class of their own may add a second switch in its FeatureEnabled.
bool ProgressionFeatureActivator::IsEnabled() const {
    return config_.TryGetEnabled(featureId_) && activation_.FeatureEnabled();
}

bool ProgressionFeatureActivator::ShouldDeactivate() const {
    // The first half ends a run that is switched off while active. IsActive is needed there, or a
    // feature that is merely off would keep asking for an end.
    return (IsActive() && !activation_.FeatureEnabled()) || activation_.ShouldDeactivateFeature();
}

// ---------------------------------------------------------------- results of levels
ProgressionFeatureLevelSessionEventsListener::ProgressionFeatureLevelSessionEventsListener(
    ILevelSessionBasicEvents& levels, IProgressionFeatureClient& client)
    : won_(levels.OnLevelWon.Connect(
          [&client](const LevelPlayingContext& level) { client.OnLevelWon(level); })),
      lost_(levels.OnLevelLost.Connect(
          [&client](const LevelPlayingContext& level) { client.OnLevelLost(level); })) {}
