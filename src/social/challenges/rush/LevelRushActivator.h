// Starts and ends mail runs.
#pragma once
#include "ILevelRush.h"
#include "LevelRushData.h"
#include "liveops/features/FeatureActivation.h"
#include "liveops/features/RunErrorReporter.h"

class FeatureLocks;
struct IMainProgressionModel;
template <class T> struct IConfigGetter;

// All its work is done in the constructor. It stores nothing, so destroying it doesn't remove the
// lock.
struct LevelRushLock {
    LevelRushLock(FeatureLocks& locks, const IConfigGetter<LevelRushConfig>& config,
                  const IMainProgressionModel& mainProgression);
};

// Adds the mail run's own conditions to the general activation of features. It knows nothing about
// the art, so other modules should start runs through LevelRushActivator.
class LevelRushActivation : public FeatureActivationBase<LevelRushMetaData> {
public:
    LevelRushActivation(const IMainProgressionModel& mainProgression,
                        const IConfigGetter<LevelRushConfig>& config,
                        IFeatureManager& featureManager, LevelRushFeatureHandler& handler,
                        IAnalytics& analytics);

    bool FeatureEnabled() const override;
    bool IsScheduled() const;

private:
    // Gets the metadata of the candidate run and adds the tests for the level and the tiers.
    bool ShouldActivateFeatureInternal(const LevelRushMetaData& metaData) const override;
    bool IsPlayable(const LevelRushMetaData& metaData) const;

    const IMainProgressionModel& mainProgression_;
    const IConfigGetter<LevelRushConfig>& config_;
    // Mutable because the const checks report faulty runs as they find them.
    mutable RunErrorReporter errorReporter_;
};

// Stands between the activation and the other modules: it passes on the state and raises the
// activation's events again as its own.
class LevelRushActivator : public ILevelRushActivator {
public:
    LevelRushActivator(LevelRushActivation& activation, const ILevelRushClientAssets& assets);

    std::string FeatureInstanceId() const override { return activation_.FeatureID(); }
    bool IsActive() const override { return activation_.HasActiveFeature(); }
    // A negative remainder becomes 0, so HasExpired() gives the same answer for a run that is over
    // by one second or by a day.
    int GetSecondsLeft() const override { return std::max(0, activation_.GetSecondsLeft()); }
    bool IsScheduled() const override { return activation_.IsScheduled(); }
    bool ShouldActivate() const override;
    bool TryActivate() override;
    bool ShouldDeactivate() const override;
    bool TryDeactivate() override;

private:
    LevelRushActivation& activation_;
    const ILevelRushClientAssets& assets_;
    // The connected functions capture this, so the object must stay at its address while they are
    // connected.
    const Connection activated_, deactivated_;
};

// If a run is scheduled, players can see its locked button from ten levels before the mail run
// unlocks.
class LevelRushPreviewQuery : public ILevelRushPreviewQuery {
public:
    LevelRushPreviewQuery(const IMainProgressionModel& mainProgression,
                          const ILevelRushActivator& activator,
                          const IConfigGetter<LevelRushConfig>& config)
        : mainProgression_(mainProgression), activator_(activator), config_(config) {}
    bool CanShowPreview() const override;

private:
    const IMainProgressionModel& mainProgression_;
    // The interface is enough here, since only IsScheduled() is asked.
    const ILevelRushActivator& activator_;
    const IConfigGetter<LevelRushConfig>& config_;
};
