#include "RocketBlockerTargetEvaluator.h"

#include "Rocket.h"
#include "board/goals/IGoalsTracker.h"
#include "board/model/Piece.h"

Asked RocketBlockerTargetEvaluator::AskAbout(const PieceDefinition& kind) const {
    return kind.HasComponent<RocketBlocker>() ? Asked::OneOfAColour : Asked::Never;
}

int RocketBlockerTargetEvaluator::EvaluateTarget(const Piece&, const IGoalClassifier&, const Piece*,
                                                 const Piece* payload) const {
    return payload && payload->Has<Rocket>() ? penalty : 0;
}
