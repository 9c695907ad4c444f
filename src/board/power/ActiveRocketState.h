// The heads of one rocket or combo, from their start to the end of their flight.
#pragma once
#include "board/model/Piece.h"

class Pieces;
struct Rocket;

// The position of a head during its flight. The cells themselves don't contain it.
class RocketHeadCellOccupancyState final : public StateBase<RocketHeadCellOccupancyState>,
                                           public ICellOccupancy {
public:
    Coord coord;

    void Members(MemberList& m) override { m("coord", coord); }
    void SetPrimaryCell(Cell*) override {}
    Cell* GetPrimaryCell() const override;  // null if there is no open cell
    std::span<const Coord> IterateCoords() const override { return {&coord, 1}; }
    Coord CalculateSize() const override { return {1, 1}; }
};

// The piece that attacks for one head. It can have states, but is never one of the board's pieces.
// Created by Pieces::MakeDetached<RocketHead>(direction, origin).
class RocketHead final : public Piece {
public:
    RocketHead(Coord dir, Coord origin, IGameBoard& board, int number);

    const Coord dir, origin;
    bool isStopped = false;  // by a rocket blocker

    void MoveTo(Coord at) { GetState<RocketHeadCellOccupancyState>()->coord = at; }
};

// One flight. Views follow it.
struct ActiveRocketState final : IBusyState {
    explicit ActiveRocketState(const Rocket& definition) : definition(definition) {}

    float traveledDistance = 0;       // cells
    int maxDistance = 15;             // cells that each head hits at most, including the first
    RecycledList<RocketHead*> heads;  // in the order in which they hit
    const Rocket& definition;

    void AddHead(Pieces& pieces, Coord dir, Coord origin);
    void AddTwoHeadsForLine(Pieces& pieces, Coord dir, Coord origin);  // one each way

    void Members(MemberList& m) override { m("distance", traveledDistance); }
};
