#include "TargetSelectorOfColor.h"

#include "board/gravity/Gravity.h"
#include "board/matching/Matchable.h"
#include "board/model/Cells.h"
#include "board/systems/IGameBoard.h"
#include "foundation/collections/contains.h"

RecycledList<Piece*> TargetSelectorOfColor::FindTargets(
    std::string_view idToTarget, const std::vector<MatchColors>& colors) const {
    RecycledList<Piece*> targets;
    for (const Cell& cell : gameBoard_.Cells().Iterate(CellsFilter::OnlyEnabledCells)) {
        Piece* const piece = cell.GetPiece();
        if (!piece || piece->Definition().id != idToTarget) continue;
        if (cell.HasComponentInAnyLayer<MatchBlocker>()) continue;
        if (piece->Busyness().IsBusyWithOtherThan<GravityBusyState>()) continue;
        const auto* const state = piece->GetState<ColorableState>();
        if (state && Contains(colors, state->Colors())) targets.push_back(piece);
    }
    return targets;
}
