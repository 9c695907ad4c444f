#include "ActivePowerPiecesSystem.h"

#include "board/attacks/Power.h"
#include "board/model/Piece.h"

#include <algorithm>

void ActivePowerPiecesSystem::AddActivePowerPiece(Piece& piece) {
    const bool isKnown = std::ranges::find(activePowerPieces_, &piece) != activePowerPieces_.end();
    if (piece.Has<Power>() && !isKnown) activePowerPieces_.push_back(&piece);
}

void ActivePowerPiecesSystem::RemoveActivePowerPiece(Piece& piece) {
    std::erase(activePowerPieces_, &piece);
}
