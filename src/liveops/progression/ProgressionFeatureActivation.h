// Lets a feature begin whenever it's enabled and the calendar has a run. The player's level is
// checked by ProgressionFeatureActivator.
#pragma once
#include "ProgressionFeaturesConfig.h"
#include "liveops/features/FeatureActivation.h"

template <class MetaData> class ProgressionFeatureActivation
    : public FeatureActivationBase<MetaData> {
public:
    ProgressionFeatureActivation(std::string featureId, IFeatureManager& featureManager,
                                 const IFeatureTypeHandler& featureHandler,
                                 const IProgressionFeatureConfigGetter& config)
        : FeatureActivationBase<MetaData>(featureManager, featureHandler),
          featureId_(std::move(featureId)),
          config_(config) {}

    bool FeatureEnabled() const override { return config_.TryGetEnabled(featureId_).has_value(); }

private:
    bool ShouldActivateFeatureInternal(const MetaData&) const override { return FeatureEnabled(); }

    const std::string featureId_;
    const IProgressionFeatureConfigGetter& config_;
};
