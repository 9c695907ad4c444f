// Flies the heads of rockets, which hit what lies in their line: for a rocket and for the combos
// with one.
#pragma once
#include "board/model/ISystem.h"
#include "board/model/Piece.h"

class AttackScope;
class PieceLocks;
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

class RocketHeadUtility final : public ISystem {
public:
    explicit RocketHeadUtility(IGameBoard& gameBoard) : gameBoard_(gameBoard) {}

    // At a speed of 0 or less everything is hit at once.
    Routine RunRocketHeads(std::shared_ptr<ActiveRocketState> state, float unitsPerSec);

    // Told once for each flight, when it holds all that lies ahead.
    Event<PieceLocks&> OnAquireRocketLocks;

private:
    IGameBoard& gameBoard_;
};
