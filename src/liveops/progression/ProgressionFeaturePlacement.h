// What a feature that opens at a level does when the main screen is back: it ends when its time is
// over, tells of itself, and shows what else it has. Its id in "Placements" is the feature's.
#pragma once
#include "liveops/placements/IPlacementRunnable.h"

struct IProgressionFeatureConfigGetter;
struct IProgressionFeaturesModel;
struct ProgressionFeature;

class ProgressionFeaturePlacement : public IPlacementRunnableCanBreak {
public:
    ProgressionFeaturePlacement(const ProgressionFeature& feature,
                                const IProgressionFeatureConfigGetter& config,
                                const IProgressionFeaturesModel& model)
        : feature_(feature), config_(config), model_(model) {}

    std::string ID() const override;
    Routine Run(IPlacementViewMediator& placementViewMediator,
                EnumeratorResult<bool> breakFlow) override;

private:
    Routine ShowViews() const;

    const ProgressionFeature& feature_;
    const IProgressionFeatureConfigGetter& config_;
    const IProgressionFeaturesModel& model_;
};
