#include "ReplacePiece.h"

#include "board/model/Pieces.h"

Piece* ReplacePiece(Pieces& pieces, std::string_view newPieceId, Coord at,
                    const std::function<void()>& onPieceRemoved) {
    if (Piece* const old = pieces.GetMainPieceAt(at, CellsFilter::OnlyEnabledCells)) {
        pieces.CollectForGoal(*old);
        pieces.Remove(*old);
    }
    if (onPieceRemoved) onPieceRemoved();
    return pieces.CreatePieceAt(newPieceId, at);
}
