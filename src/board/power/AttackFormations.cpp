/*
 * Computes the offsets anew on each call.
 */
#include "AttackFormations.h"

#include "BombUtility.h"

RecycledList<Coord> SquareAttackFormation::GetFormation() const {
    return BombUtility::GetSquareFormationOfSize(size);
}

RecycledList<Coord> LineAttackFormation::GetFormation() const {
    const Coord along = direction == LineDirection::Horizontal ? Coord::Right : Coord::Up;
    RecycledList<Coord> formation{Coord::Zero};
    // The bound is exclusive: with a maxDistance of 10 the line reaches 9 cells each way, which
    // makes 1 + 2 * 9 = 19 offsets, from the middle outwards.
    for (int distance = 1; distance < maxDistance; ++distance)
        formation.insert(formation.end(), {along * distance, along * -distance});
    return formation;
}

RecycledList<Coord> NeighbourAttackFormation::GetFormation() const {
    return {Coord::Zero, Coord::Right, Coord::Left, Coord::Up, Coord::Down};
}
