/*
 * Keeps a piece in the list at most once, so a single removal is enough however often it was
 * added.
 */
#include "ActivePowerPiecesSystem.h"

#include "board/attacks/Power.h"
#include "board/model/Piece.h"
#include "foundation/collections/contains.h"

void ActivePowerPiecesSystem::AddActivePowerPiece(Piece& piece) {
    const bool isKnown = Contains(activePowerPieces_, &piece);
    if (piece.Has<Power>() && !isKnown) activePowerPieces_.push_back(&piece);
}

void ActivePowerPiecesSystem::RemoveActivePowerPiece(Piece& piece) {
    std::erase(activePowerPieces_, &piece);
}
