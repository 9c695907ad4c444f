// The common steps for beginning and ending a feature. Each feature decides when a run may begin,
// and sets up a new one:
//
//   class SampleActivation : public FeatureActivationBase<SampleMetaData> {
//       using FeatureActivationBase::FeatureActivationBase;
//       bool ShouldActivateFeatureInternal(const SampleMetaData&) const override { return true; }
//   };
#pragma once
#include "IFeatureActivation.h"
#include "IFeatureManager.h"

class UntypedFeatureActivation : public IFeatureActivation {
public:
    UntypedFeatureActivation(IFeatureManager& featureManager,
                             const IFeatureTypeHandler& featureHandler);

    std::string FeatureID() const override;
    void ActivateFeature() override;
    void ActivateLocalFeature() override;
    void DeactivateFeature() override { featureManager.DeactivateFeature(featureHandler); }
    bool ShouldActivateFeature() const override;
    bool ShouldActivateLocalFeature(int unlockedLevelIndex) const override;
    bool ShouldDeactivateFeature() const override {
        return featureManager.ShouldDeactivateFeature(featureHandler);
    }
    bool HasActiveFeature() const override {
        return featureManager.HasActiveFeature(featureHandler);
    }
    int GetSecondsLeft() const override {
        return featureManager.GetStabilizedTimeLeftToFeatureDurationEnd(featureHandler);
    }
    bool FeatureEnabled() const override { return true; }

protected:
    // Null if no run is active, or if its state has another class.
    template <class InstanceData> std::shared_ptr<InstanceData> GetFeatureInstanceData() const {
        const ActivatedFeature active = featureManager.GetActivatedFeature(featureHandler);
        return active ? active->GetCustomInstanceData<InstanceData>() : nullptr;
    }

    // For features that can also begin without the calendar. The duration is in seconds.
    virtual int LocalFeatureDuration() const { return 0; }
    virtual bool ShouldActivateLocalFeatureInternal(int /*unlockedLevelIndex*/) const {
        return false;
    }
    // Prepares a run that has just begun.
    virtual void SetupFeatureInstance(ActivatedFeatureInstanceData&) {}

    IFeatureManager& featureManager;
    const IFeatureTypeHandler& featureHandler;

private:
    virtual bool ShouldActivateRun(const FeatureData& available) const = 0;
    void SetUp(const ActivatedFeature& begun);

    Connection deactivated_;
};

template <class MetaData> class FeatureActivationBase : public UntypedFeatureActivation {
public:
    using UntypedFeatureActivation::UntypedFeatureActivation;

protected:
    virtual bool ShouldActivateFeatureInternal(const MetaData& metaData) const = 0;

private:
    bool ShouldActivateRun(const FeatureData& available) const final {
        const auto metaData = featureManager.GetFeatureInstanceMetaData<MetaData>(available);
        return metaData && ShouldActivateFeatureInternal(*metaData);
    }
};
