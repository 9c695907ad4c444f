// Returns how much time this player has left in a feature's run.
#pragma once
#include "liveops/entrypoints/IFeatureTimer.h"
#include "liveops/features/IFeatureManager.h"

class ProgressionFeatureTimer : public IFeatureTimer {
public:
    ProgressionFeatureTimer(const IFeatureTypeHandler& featureTypeHandler,
                            const IFeatureManager& featureManager)
        : featureTypeHandler_(featureTypeHandler), featureManager_(featureManager) {}

    std::string FeatureType() const override {
        return std::string(featureTypeHandler_.FeatureType());
    }
    int GetSecondsLeft() const override {
        return featureManager_.GetStabilizedTimeLeftToFeatureDurationEnd(featureTypeHandler_);
    }
    std::string CustomLabel() const override { return {}; }

private:
    const IFeatureTypeHandler& featureTypeHandler_;
    const IFeatureManager& featureManager_;
};
