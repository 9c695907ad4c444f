// Places, counts and sets off power pieces for the rest of the game.
#pragma once
#include "board/model/Coord.h"
#include "foundation/events/event.h"

#include <string>
#include <vector>

class Cell;
class Piece;
class Routine;

// Lets the view show how a placed power piece gets to its cell.
struct IPlacePowerPieceAnimation {
    virtual ~IPlacePowerPieceAnimation() = default;
    virtual Routine Animate(Coord endPosition) = 0;
};

enum class Hold { Begin, End };

// Only power pieces on the main layer of enabled cells count.
struct IPowerPieceUtility {
    virtual ~IPowerPieceUtility() = default;

    // The caller must run this routine. The board and the animation must exist until it ends. Does
    // nothing if the cell is null.
    virtual Routine PlacePowerPieceOfType(std::string id, IPlacePowerPieceAnimation& animation,
                                          Cell* cell) = 0;
    virtual Cell* GetCellWithReplaceablePiece() = 0;  // null if there is none

    // The steps of a placement, for replays: the old piece is held until the new one takes its
    // place, or until the placement is cancelled.
    virtual void HoldPiece(Coord at, Hold hold) = 0;
    virtual void PlacePowerPiece(std::string_view id, Coord at) = 0;

    // Attacks the first power piece that can be hit. Returns false if there is none.
    virtual bool TryDetonateAPowerPiece() = 0;
    virtual int NumberOfPowerPiecesOnBoard() const = 0;
    virtual std::vector<Piece*> GetPowerPiecesOnBoard() const = 0;

    Event<Piece&> PowerPiecePlaced, PowerPieceCreated, PowerPieceHit;
    Event<Coord, Hold> PieceHeld;  // Hold::End is only raised if nothing was placed
    Event<> DetonationRequested;
};
