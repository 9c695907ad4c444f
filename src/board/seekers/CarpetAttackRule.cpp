/*
 * Passes the hit of a landing seeker on to a carpet in the bottom layer, but only if the cell is
 * enabled, holds a free matchable piece and has nothing in the top and attachment layers.
 */
#include "CarpetAttackRule.h"

#include "board/elements/Carpet.h"
#include "board/gravity/Gravity.h"
#include "board/matching/Matchable.h"
#include "board/model/Cells.h"

// Includes falling pieces, but not those that are busy for any other reason.
static bool IsFreePlainPiece(const Piece* piece) {
    return piece && piece->Has<Matchable>() &&
           (!piece->IsBusy() || piece->Busyness().Get<GravityBusyState>());
}

void CarpetAttackRule::Handle(Piece& seeker, Coord at, const AttackScope& attacks) const {
    const Cell* const cell = attacks.BoardCells().Get(at, CellsFilter::OnlyEnabledCells);
    if (!cell || cell->GetPiece(BoardLayer::Top) || cell->GetPiece(BoardLayer::Attachments)) return;
    Piece* const floor = cell->GetPiece(BoardLayer::Bottom);
    // A cell without a main piece fails here too, because IsFreePlainPiece rejects null.
    if (floor && floor->Has<Carpet>() && IsFreePlainPiece(cell->GetPiece()))
        attacks.DirectHit(*floor, floor->Cell()->coord, HitType::Power, &seeker);
}
