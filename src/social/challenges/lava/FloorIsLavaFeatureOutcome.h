// Before the player leaves the level, shows who is still in the sprint and who has dropped out.
#pragma once
#include "FloorIsLavaFlows.h"
#include "FloorIsLavaPrize.h"
#include "FloorIsLavaViewAnimationState.h"
#include "level/flow/ILevelFlowNeighbours.h"

class FloorIsLavaFeatureOutcome : public ILevelFeatureOutcome {
public:
    FloorIsLavaFeatureOutcome(const FloorIsLavaFlows& flows, const FloorIsLavaPrize& prize,
                              IFloorIsLavaViewAnimationState& animationState)
        : flows_(flows), prize_(prize), animationState_(animationState) {}
    bool ShouldShowFeatureOutcome() const override { return animationState_.ShouldAnimate(); }
    bool HasPrize() const override { return prize_.IsUnpaid(); }
    Routine ShowFeatureOutcome() override {
        // Even if the game restarts in the middle, a later level mustn't show this result.
        co_yield OnExit([this] { animationState_.ClearSnapshot(); });
        co_yield flows_.RunEndFlow();
    }

private:
    const FloorIsLavaFlows& flows_;
    const FloorIsLavaPrize& prize_;
    IFloorIsLavaViewAnimationState& animationState_;
};
