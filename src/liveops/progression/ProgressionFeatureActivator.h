// Decides whether a feature that opens at a level is locked, announced or open. Begins its runs.
// ProgressionFeaturePlacement ends them, unless the feature does that itself.
#pragma once
#include "liveops/features/IFeatureActivatorRegistry.h"

#include <string>

struct ILevelSessionBasicEvents;
struct IMainProgressionModel;
struct IProgressionFeatureAssets;
struct IProgressionFeatureClient;
struct IProgressionFeatureConfigGetter;
struct IProgressionFeaturesModel;

struct IProgressionFeatureActivator : IFeatureActivator {
    Event<> FeatureWillActivate;
    Event<ActivatedFeatureInstanceData&> FeatureActivated, FeatureDeactivated;

    virtual std::string FeatureInstanceId() const = 0;  // of the active run; empty if there is none
    virtual bool IsActive() const = 0;
    virtual bool HasExpired() const = 0;

    virtual int UnlockLevel() const = 0;   // number of levels won; -1: never
    virtual int PreviewLevel() const = 0;  // announced when this level comes next; -1: never
    virtual bool IsUnlocked() const = 0;
    virtual bool ShouldPreview() const = 0;  // announced, but not yet unlocked
    virtual bool IsEnabled() const = 0;

    virtual bool HasNextRun() const = 0;      // the calendar has a run that can begin
    virtual bool ShouldActivate() const = 0;  // a run can begin as soon as its theme is here
    virtual bool ShouldDeactivate() const = 0;
    virtual void Deactivate() = 0;
};

class ProgressionFeatureActivator : public IProgressionFeatureActivator {
public:
    ProgressionFeatureActivator(std::string featureId, IFeatureActivation& activation,
                                const IProgressionFeatureAssets& assets,
                                const IMainProgressionModel& progression,
                                const IProgressionFeatureConfigGetter& config,
                                IProgressionFeaturesModel& model,
                                IProgressionFeatureClient& client);

    void Run() override;

    std::string FeatureInstanceId() const override { return activation_.FeatureID(); }
    bool IsActive() const override { return activation_.HasActiveFeature(); }
    bool HasExpired() const override { return activation_.GetSecondsLeft() < 1; }
    int UnlockLevel() const override;
    int PreviewLevel() const override;
    bool IsUnlocked() const override;
    bool ShouldPreview() const override;
    bool IsEnabled() const override;
    bool HasNextRun() const override { return activation_.ShouldActivateFeature(); }
    bool ShouldActivate() const override;
    bool ShouldDeactivate() const override;
    void Deactivate() override { activation_.DeactivateFeature(); }

private:
    const std::string featureId_;
    IFeatureActivation& activation_;
    const IProgressionFeatureAssets& assets_;
    const IMainProgressionModel& progression_;
    const IProgressionFeatureConfigGetter& config_;
    IProgressionFeaturesModel& model_;
    const Connection activated_, deactivated_;
};

// Notifies a feature of the result of each level.
class ProgressionFeatureLevelSessionEventsListener {
public:
    ProgressionFeatureLevelSessionEventsListener(ILevelSessionBasicEvents& levels,
                                                 IProgressionFeatureClient& client);

private:
    const Connection won_, lost_;
};
