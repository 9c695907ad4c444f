// Places, counts and sets off power pieces for the rest of the game.
#pragma once
#include "foundation/events/event.h"

#include <string>
#include <vector>

class Cell;
class Piece;
class Routine;
struct Coord;

// How a placed power piece gets to its cell: the view's part.
struct IPlacePowerPieceAnimation {
    virtual ~IPlacePowerPieceAnimation() = default;
    virtual Routine Animate(Coord endPosition) = 0;
};

// Only power pieces on the main layer of enabled cells count.
struct IPowerPieceUtility {
    virtual ~IPowerPieceUtility() = default;

    // Run by the caller. The animation has to live until it ends. Nothing happens without a cell.
    virtual Routine PlacePowerPieceOfType(std::string id, IPlacePowerPieceAnimation& animation,
                                          Cell* cell) = 0;
    virtual Cell* GetCellWithReplaceablePiece() = 0;  // null when none qualifies

    // Orders a hit on the first one that it would reach; false when there is none.
    virtual bool TryDetonateAPowerPiece() = 0;
    virtual int NumberOfPowerPiecesOnBoard() const = 0;
    virtual std::vector<Piece*> GetPowerPiecesOnBoard() const = 0;

    Event<Piece&> PowerPiecePlaced, PowerPieceCreated, PowerPieceHit;
};
