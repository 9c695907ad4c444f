/*
 * Takes the old piece off the board, with credit for the goals, before creating the new one in its
 * place.
 */
#include "ReplacePiece.h"

#include "board/model/Pieces.h"
#include "board/model/ReplacedState.h"

void RemoveReplacedPiece(Pieces& pieces, Piece& old) {
    old.States().AddState<ReplacedState>();
    pieces.CollectForGoal(old);
    pieces.Remove(old);
}

Piece* ReplacePiece(Pieces& pieces, std::string_view newPieceId, Coord at,
                    const std::function<void()>& onPieceRemoved) {
    if (Piece* const old = pieces.GetMainPieceAt(at, CellsFilter::OnlyEnabledCells))
        RemoveReplacedPiece(pieces, *old);
    // Runs even if there was no old piece, and before the new one exists.
    if (onPieceRemoved) onPieceRemoved();
    return pieces.CreatePieceAt(newPieceId, at);
}
