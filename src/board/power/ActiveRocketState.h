// The heads of one rocket or combo, from their start to the end of their flight.
#pragma once
#include "board/model/Piece.h"

class Pieces;
struct Rocket;

// Where a head is. It follows the flight, and no cell knows of it.
class RocketHeadCellOccupancyState final : public StateOf<RocketHeadCellOccupancyState>,
                                           public ICellOccupancy {
public:
    Coord coord;

    void Members(MemberList& m) override { m("coord", coord); }
    void SetPrimaryCell(Cell*) override {}
    Cell* GetPrimaryCell() const override;  // none beyond the board
    std::span<const Coord> IterateCoords() const override { return {&coord, 1}; }
    Coord CalculateSize() const override { return {1, 1}; }
};

// Stands for one head: it attacks, and may carry states, but never enters the board's pieces. Made
// by Pieces::MakeDetached<RocketHead>(direction, origin).
class RocketHead final : public Piece {
public:
    RocketHead(Coord dir, Coord origin, IGameBoard& board, int number);

    const Coord dir, origin;
    bool isStopped = false;  // it has met a rocket blocker

    void MoveTo(Coord at) { GetState<RocketHeadCellOccupancyState>()->coord = at; }
};

// One flight. Views follow it.
struct ActiveRocketState final : IBusyState {
    explicit ActiveRocketState(const Rocket& definition) : definition(definition) {}

    float traveledDistance = 0;       // cells
    int maxDistance = 15;             // cells of each head, the first one included
    RecycledList<RocketHead*> heads;  // in the order in which they hit
    const Rocket& definition;

    void AddHead(Pieces& pieces, Coord dir, Coord origin);
    void AddTwoHeadsForLine(Pieces& pieces, Coord dir, Coord origin);  // this way, then the other

    void Members(MemberList& m) override { m("distance", traveledDistance); }
};
