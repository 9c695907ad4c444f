#include "RocketBlockerTargetEvaluator.h"

#include "Rocket.h"
#include "board/goals/IGoalsTracker.h"
#include "board/model/Piece.h"

EvaluatedPieces RocketBlockerTargetEvaluator::GetEvaluatedPieces(
    const PieceDefinition& kind) const {
    return kind.HasComponent<RocketBlocker>() ? EvaluatedPieces::OneOfAColour
                                              : EvaluatedPieces::Never;
}

int RocketBlockerTargetEvaluator::EvaluateTarget(const Piece&, const IGoalClassifier&, const Piece*,
                                                 const Piece* payload) const {
    return payload && payload->Has<Rocket>() ? penalty : 0;
}
