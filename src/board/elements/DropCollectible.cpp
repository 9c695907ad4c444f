/*
 * Decides whether a collectible piece still holds back the next region.
 */
#include "DropCollectible.h"

#include "board/model/Cell.h"

#include <algorithm>
#include <array>

bool DropCollectible::PieceIsBlockingRegionAdvance(const Piece& piece) const {
    if (!piece.Has<DropCollectible>()) return false;
    // A busy piece blocks even if it has no cell. Otherwise, one without a cell doesn't block.
    if (piece.IsBusy()) return true;
    const Cell* const cell = piece.Cell();
    return cell && std::ranges::any_of(
                       std::array{Coord{0, -1}, Coord{-1, -1}, Coord{1, -1}}, [cell](Coord below) {
                           return cell->GetNeighbor(below, CellsFilter::OnlyEnabledCells);
                       });
}
