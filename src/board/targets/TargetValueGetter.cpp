#include "TargetValueGetter.h"

TargetValues& TargetValueGetter::Get(const std::vector<Coord>& targetFormation,
                                     const Piece* attackingPiece, const Piece* payload) {
    TargetValues& values = payload ? payloadTargetValues_ : nonPayloadTargetValues_;
    if (payload || std::exchange(shouldRecalculate_, false)) {
        const SeekerTargetedGoalClassifier::ForOneSearch goals(goals_);
        targetValueCalculator_.Calculate(goals, targetFormation, attackingPiece, payload, values);
    }
    return values;
}
