// Keeps seekers that carry a rocket away from pieces that would stop the rocket.
#pragma once
#include "board/definitions/TargetEvaluator.h"

struct RocketBlockerTargetEvaluator final : TargetEvaluator {
    int penalty = -50;

    void Members(MemberList& m) override { m("penalty", penalty); }
    EvaluatedPieces GetEvaluatedPieces(const PieceDefinition& kind) const override;
    int EvaluateTarget(const Piece& piece, const IGoalClassifier& goals,
                       const Piece* attackingPiece, const Piece* payload) const override;
};
