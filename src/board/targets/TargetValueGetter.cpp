#include "TargetValueGetter.h"

#include <algorithm>

TargetValues& TargetValueGetter::CalculateTargetValues(const std::vector<Coord>& targetFormation,
                                                       const Piece* attackingPiece,
                                                       const Piece* payload, TargetValues& values) {
    targetValueCalculator_.Calculate(goals_, targetFormation, attackingPiece, payload, values);
    std::ranges::stable_sort(values.cells, std::greater(), &TargetValue::value);
    return values;
}

TargetValues& TargetValueGetter::Get(const std::vector<Coord>& targetFormation,
                                     const Piece* attackingPiece, const Piece* payload) {
    if (payload)
        return CalculateTargetValues(targetFormation, attackingPiece, payload,
                                     payloadTargetValues_);
    if (!std::exchange(shouldRecalculate_, false)) return nonPayloadTargetValues_;
    return CalculateTargetValues(targetFormation, attackingPiece, nullptr, nonPayloadTargetValues_);
}
