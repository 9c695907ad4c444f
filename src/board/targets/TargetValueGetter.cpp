#include "TargetValueGetter.h"

TargetValues& TargetValueGetter::Get(std::span<const Coord> targetFormation,
                                     const Piece* attackingPiece, const Piece* payload) {
    TargetValues& values = payload ? payloadTargetValues_ : nonPayloadTargetValues_;
    if (payload || std::exchange(shouldRecalculate_, false))
        targetValueCalculator_.Calculate(goals_, targetFormation, attackingPiece, payload, values);
    return values;
}
