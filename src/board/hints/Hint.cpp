/*
 * Works out a hint's position from the target's present cell, or Coord::Zero if it has none.
 */
#include "IHintSystem.h"
#include "board/attacks/Power.h"
#include "board/model/Cell.h"

Coord Hint::Location() const {
    return target && target->Cell() ? target->Cell()->coord : Coord::Zero;
}

Coord Hint::Direction() const { return moveToTarget - Location(); }
bool Hint::IsPowerPiece() const { return target && target->Has<Power>(); }
