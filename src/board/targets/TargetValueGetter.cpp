#include "TargetValueGetter.h"

#include "board/elements/Spreader.h"

TargetValues& TargetValueGetter::Get(std::span<const Coord> targetFormation,
                                     const Piece* attackingPiece, const Piece* payload) {
    const bool isSpreading = attackingPiece && attackingPiece->States().HasState<SpreadPayload>();
    Shared& shared = isSpreading ? spreadingValues_ : normalValues_;
    TargetValues& values = payload ? payloadTargetValues_ : shared.values;
    if (payload || std::exchange(shared.isOutdated, false))
        targetValueCalculator_.Calculate(goals_, targetFormation, attackingPiece, payload, values);
    return values;
}
