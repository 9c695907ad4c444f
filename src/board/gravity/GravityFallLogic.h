// Moves the pieces that fall. A piece is in its new cell at once: what travels is its busy state.
#pragma once
#include "Gravity.h"
#include "board/model/Cells.h"

#include <optional>

class GravityDestinationSearcher;
class TimedCellGravityBlocks;
struct GravitySystemSettings;
class Pieces;

class GravityFallLogic {
public:
    GravityFallLogic(Pieces& pieces, const std::vector<Cell*>& sortedCells,
                     TimedCellGravityBlocks& timedBlocks,
                     GravityDestinationSearcher& destinationSearcher,
                     const GravitySystemSettings& settings);
    GravityFallLogic(const GravityFallLogic&) = delete;

    // Where the target has no cell the piece leaves the grid, and lands one cell further. Without a
    // speed it starts from rest; with a fall to follow, at the speed of that.
    void StartFallLogic(Piece& piece, Coord from, Coord target,
                        std::optional<float> startingSpeed = {},
                        const GravityBusyState* fallToFollow = nullptr);

    bool AnyFalling() const { return !fallingPieces_.empty(); }
    bool IsCellOccupiedByFall(const Cell* cell) const;  // a piece has hardly begun to leave it
    void Tick();

    Event<Piece&> PieceLanded;  // the piece still has its busy state

private:
    Cell* CellFor(const Piece& piece, Coord target) const;
    void StepIfFalling(Piece& piece);
    bool TryGoOn(Piece& piece, GravityBusyState& fall);
    void Land(Piece& piece, bool isForced);

    const Cells& cells_;
    const std::vector<Cell*>& sortedCells_;  // made anew when cells open or close
    TimedCellGravityBlocks& timedBlocks_;
    GravityDestinationSearcher& destinationSearcher_;
    const GravitySystemSettings& settings_;
    RecycledList<Piece*> fallingPieces_;          // in the order in which they started
    RecycledList<Piece*> detachedFallingPieces_;  // only used inside a tick
    Connection pieceRemoved_;
};
