// Starts and ends the runs of the elimination challenge.
#pragma once
#include "BattleRoyaleData.h"
#include "IBattleRoyale.h"
#include "liveops/features/FeatureActivation.h"
#include "liveops/features/RunErrorReporter.h"

struct IMainProgressionModel;
template <class T> struct IConfigGetter;

class BattleRoyaleActivation : public FeatureActivationBase<BattleRoyaleMetaData> {
public:
    BattleRoyaleActivation(const IMainProgressionModel& mainProgression,
                           const IConfigGetter<BattleRoyaleConfig>& config,
                           IFeatureManager& featureManager, BattleRoyaleFeatureHandler& handler,
                           IAnalytics& analytics);

    bool FeatureEnabled() const override;

private:
    bool ShouldActivateFeatureInternal(const BattleRoyaleMetaData& metaData) const override;
    void SetupFeatureInstance(ActivatedFeatureInstanceData& activatedFeatureInstance) override;

    const IMainProgressionModel& mainProgression_;
    const IConfigGetter<BattleRoyaleConfig>& config_;
    mutable RunErrorReporter errorReporter_;
};

class BattleRoyaleActivator : public IBattleRoyaleActivator {
public:
    explicit BattleRoyaleActivator(BattleRoyaleActivation& activation);

    std::string FeatureInstanceId() const override { return activation_.FeatureID(); }
    bool IsActive() const override {
        return activation_.FeatureEnabled() && activation_.HasActiveFeature();
    }
    bool HasExpired() const override { return activation_.GetSecondsLeft() < 1; }
    bool ShouldActivate() const override { return activation_.ShouldActivateFeature(); }
    bool ShouldDeactivate() const override;
    void Activate() override { activation_.ActivateFeature(); }
    void Deactivate() override {
        FeatureWillDeactivate.Raise();
        activation_.DeactivateFeature();
    }

private:
    BattleRoyaleActivation& activation_;
    const Connection activated_, deactivated_;
};
