// Runs when the side button is pressed: shows the info and the intro if they are due, then the
// feature's own screen.
#pragma once
#include "ProgressionFeaturesConfig.h"
#include "foundation/events/event.h"
#include "foundation/flows/flow.h"

class ProgressionFeatureButtonController;
struct IProgressionFeaturesModel;
struct ProgressionFeature;

class ProgressionFeatureButtonFlow : public IFlow {
public:
    ProgressionFeatureButtonFlow(const ProgressionFeature& feature,
                                 IProgressionFeaturesModel& model,
                                 std::optional<ProgressionFeatureConfigEntry> config)
        : feature_(feature), model_(model), config_(std::move(config)) {}
    Routine Run() override;

private:
    const ProgressionFeature& feature_;
    IProgressionFeaturesModel& model_;
    const std::optional<ProgressionFeatureConfigEntry> config_;  // at the time of the press
};

// Starts the flow, unless the flow of this or another feature is already running.
class ProgressionFeatureButtonFlowHandler {
public:
    ProgressionFeatureButtonFlowHandler(const ProgressionFeature& feature,
                                        ProgressionFeatureButtonController& buttonController,
                                        IFlowStack& flowStack, IProgressionFeaturesModel& model,
                                        const IProgressionFeatureConfigGetter& config);

private:
    const Connection pressed_;
};
