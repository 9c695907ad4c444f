// Puts pieces in place of others.
#pragma once
#include "foundation/fibers/routine.h"

#include <string>

class Cell;
class Piece;
struct CellsFinderFilters;
struct IRandom;

struct IPiecesReplacer {
    virtual ~IPiecesReplacer() = default;

    // The old main piece, if there is one, counts for the goals.
    virtual Piece* ReplacePiece(std::string_view newPieceId, Cell& target) = 0;

    // The same in a while, for whoever runs it. Until then the new piece counts as scheduled.
    virtual Routine ReplacePieceAfterDelay(std::string newPieceId, Cell& target,
                                           std::function<void()> onPieceRemoved,
                                           float delay) = 0;  // seconds

    // In a random cell that the boosters' settings find suitable; nowhere without any.
    virtual void ReplaceRandomPieceForBooster(std::string_view boosterPieceId) = 0;

    // One of the enabled cells that the filters find; null when they find none. Who asks brings his
    // own random numbers.
    virtual Cell* GetRandomFilteredCell(const CellsFinderFilters& filters, IRandom& random) = 0;
};

// Pieces that will take the place of others later. Spawning counts them in.
struct IScheduledPieces {
    virtual ~IScheduledPieces() = default;
    virtual int GetScheduledPiecesCounter(std::string_view pieceId) const = 0;  // still to come
};
