#include "AttackFormations.h"

#include "BombUtility.h"

std::vector<Coord> SquareAttackFormation::GetFormation() const {
    return BombUtility::GetSquareFormationOfSize(size);
}

std::vector<Coord> LineAttackFormation::GetFormation() const {
    const Coord along = direction == LineDirection::Horizontal ? Coord::Right : Coord::Up;
    std::vector<Coord> formation{Coord::Zero};
    for (int distance = 1; distance < maxDistance; ++distance)
        formation.insert(formation.end(), {along * distance, along * -distance});
    return formation;
}

std::vector<Coord> NeighbourAttackFormation::GetFormation() const {
    return {Coord::Zero, Coord::Right, Coord::Left, Coord::Up, Coord::Down};
}
