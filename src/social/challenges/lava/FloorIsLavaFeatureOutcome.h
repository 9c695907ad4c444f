// Before the player leaves the level, shows who is still in the sprint and who has dropped out.
// This is skipped without a connection.
#pragma once
#include "FloorIsLavaFlows.h"
#include "FloorIsLavaViewAnimationState.h"
#include "level/flow/ILevelFlowNeighbours.h"
#include "persistence/device/IInternetConnectionStatus.h"

class FloorIsLavaFeatureOutcome : public ILevelFeatureOutcome {
public:
    FloorIsLavaFeatureOutcome(const FloorIsLavaFlows& flows,
                              const IFloorIsLavaViewAnimationState& animationState,
                              const IInternetConnectionStatus& connection)
        : flows_(flows), animationState_(animationState), connection_(connection) {}
    bool ShouldShowFeatureOutcome() const override {
        return animationState_.ShouldAnimate() && connection_.IsConnected();
    }
    Routine ShowFeatureOutcome() override { return flows_.RunEndFlow(); }

private:
    const FloorIsLavaFlows& flows_;
    const IFloorIsLavaViewAnimationState& animationState_;
    const IInternetConnectionStatus& connection_;
};
