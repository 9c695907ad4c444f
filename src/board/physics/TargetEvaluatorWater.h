// Leads seekers to pieces that hold back the water.
#pragma once
#include "board/definitions/TargetEvaluator.h"

// Adds up configurable bonuses for pieces near water, collectors and pipes.
class PhysicsSystem;

struct TargetEvaluatorWater final : TargetEvaluator {
    int belowWaterValue = 500, neighbourWaterValue = 150, waterCollectorBonus = 300;

    void Members(MemberList& m) override;
    bool OnBoardStart(IGameBoard& board, const TargetEvaluatorsOfBoard&) override;
    int EvaluateTarget(const Piece& piece, const IGoalClassifier&, const Piece*,
                       const Piece*) const override;

private:
    // Set by OnBoardStart, which has to run first because EvaluateTarget uses it without a null
    // check.
    const PhysicsSystem* physicsSystem_ = nullptr;
};
