#include "RocketBlockerTargetEvaluator.h"

#include "Rocket.h"
#include "board/model/Piece.h"

int RocketBlockerTargetEvaluator::EvaluateTarget(const Piece& piece, const IGoalClassifier&,
                                                 const Piece*, const Piece* payload) const {
    return payload && payload->Has<Rocket>() && piece.Has<RocketBlocker>() ? penalty : 0;
}
