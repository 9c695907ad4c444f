// Replaces pieces with others.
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

    // The same after a delay, if the caller runs the routine. Until then, the new piece counts as
    // scheduled.
    virtual Routine ReplacePieceAfterDelay(std::string newPieceId, Cell& target,
                                           std::function<void()> onPieceRemoved,
                                           float delay) = 0;  // seconds

    // Chooses a random cell that fits the boosters' settings. Does nothing if there is none.
    virtual void ReplaceRandomPieceForBooster(std::string_view boosterPieceId) = 0;

    // A random enabled cell that passes the filters, or null. The caller provides the random
    // numbers.
    virtual Cell* GetRandomFilteredCell(const CellsFinderFilters& filters, IRandom& random) = 0;
};

// Pieces that will replace others later. When a spawner checks whether enough pieces are on the
// board for a goal, it counts these too.
struct IScheduledPieces {
    virtual ~IScheduledPieces() = default;
    virtual int GetScheduledPiecesCounter(std::string_view pieceId) const = 0;  // still to come
};
