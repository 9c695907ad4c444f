// What all features do alike to begin and end. Each says when it wants to, and what belongs into a
// new run:
//
//   class SampleActivation : public FeatureActivationBase<SampleMetaData> {
//       using FeatureActivationBase::FeatureActivationBase;
//       bool ShouldActivateFeatureInternal(const SampleMetaData&) const override { return true; }
//   };
#pragma once
#include "IFeatureActivation.h"
#include "IFeatureManager.h"

class FeatureActivationSteps : public IFeatureActivation {
public:
    FeatureActivationSteps(IFeatureManager& featureManager,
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
    // Null: none is active, or its state is of another class.
    template <class InstanceData> std::shared_ptr<InstanceData> GetFeatureInstanceData() const {
        const ActivatedFeature active = featureManager.GetActivatedFeature(featureHandler);
        return active ? active->GetCustomInstanceData<InstanceData>() : nullptr;
    }

    // A feature that may also begin without the calendar says when, and for how many seconds.
    virtual int LocalFeatureDuration() const { return 0; }
    virtual bool ShouldActivateLocalFeatureInternal(int /*unlockedLevelIndex*/) const {
        return false;
    }
    virtual void SetupFeatureInstance(ActivatedFeatureInstanceData&) {}

    IFeatureManager& featureManager;
    const IFeatureTypeHandler& featureHandler;

private:
    virtual bool IsWanted(const FeatureData& available) const = 0;
    void SetUp(const ActivatedFeature& begun);

    Connection deactivated_;
};

template <class MetaData> class FeatureActivationBase : public FeatureActivationSteps {
public:
    using FeatureActivationSteps::FeatureActivationSteps;

protected:
    virtual bool ShouldActivateFeatureInternal(const MetaData& metaData) const = 0;

private:
    bool IsWanted(const FeatureData& available) const final {
        const auto metaData = featureManager.GetFeatureInstanceMetaData<MetaData>(available);
        return metaData && ShouldActivateFeatureInternal(*metaData);
    }
};
