// Moves falling pieces. A piece is in its new cell from the start; its busy state tracks how far it
// has got.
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

    // If there is no cell at the target, the piece leaves the grid and lands after falling one
    // cell. Without startingSpeed, it starts as fast as the settings say. With fallToFollow, it
    // takes over some of that fall's speed.
    void StartFallLogic(Piece& piece, Coord from, Coord target,
                        std::optional<float> startingSpeed = {},
                        const GravityBusyState* fallToFollow = nullptr);

    bool AnyFalling() const { return !fallingPieces_.empty(); }
    bool IsCellOccupiedByFall(const Cell* cell) const;  // a piece has only just begun to leave it
    void Tick();

    Event<Piece&> PieceLanded;  // raised while the piece still has its busy state

private:
    Cell* CellFor(const Piece& piece, Coord target) const;
    void StepIfFalling(Piece& piece);
    bool TryContinueFall(Piece& piece, GravityBusyState& fall);
    void Land(Piece& piece, bool isForced);

    const Cells& cells_;
    const std::vector<Cell*>& sortedCells_;  // rebuilt when cells open or close
    TimedCellGravityBlocks& timedBlocks_;
    GravityDestinationSearcher& destinationSearcher_;
    const GravitySystemSettings& settings_;
    RecycledList<Piece*> fallingPieces_;          // in the order in which they started
    RecycledList<Piece*> detachedFallingPieces_;  // only used inside a tick
    Connection pieceRemoved_;
};
