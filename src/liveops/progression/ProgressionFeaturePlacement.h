// The pop-up of a feature that opens at a level. It ends the run when the time is up, opens the
// intro and the info if they are due, and then shows what else the feature has. Its id in
// "Placements" is the feature's id.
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
