// Places, counts and sets off power pieces for the rest of the game.
#pragma once
#include "board/model/Coord.h"
#include "foundation/events/event.h"

#include <string>
#include <vector>

class Cell;
class Piece;
class Routine;

// How a placed power piece gets to its cell: the view's part.
struct IPlacePowerPieceAnimation {
    virtual ~IPlacePowerPieceAnimation() = default;
    virtual Routine Animate(Coord endPosition) = 0;
};

enum class Hold { Begin, End };

// Only power pieces on the main layer of enabled cells count.
struct IPowerPieceUtility {
    virtual ~IPowerPieceUtility() = default;

    // Run by the caller. Board and animation have to live until it ends. Nothing happens without a
    // cell.
    virtual Routine PlacePowerPieceOfType(std::string id, IPlacePowerPieceAnimation& animation,
                                          Cell* cell) = 0;
    virtual Cell* GetCellWithReplaceablePiece() = 0;  // null when none qualifies

    // What a placement does, for those who repeat one: the old piece is held until the new one
    // takes its place, or never arrives.
    virtual void HoldPiece(Coord at, Hold hold) = 0;
    virtual void PlacePowerPiece(std::string_view id, Coord at) = 0;

    // Orders a hit on the first one that it would reach; false when there is none.
    virtual bool TryDetonateAPowerPiece() = 0;
    virtual int NumberOfPowerPiecesOnBoard() const = 0;
    virtual std::vector<Piece*> GetPowerPiecesOnBoard() const = 0;

    Event<Piece&> PowerPiecePlaced, PowerPieceCreated, PowerPieceHit;
    Event<Coord, Hold> PieceHeld;  // its end is told only where nothing was placed
    Event<> DetonationOrdered;
};
