/*
 * Decides whether an attack gets through to a coloured piece, and whether a piece may take a
 * random colour.
 */
#include "Matchable.h"

#include "board/model/Piece.h"

bool HitByColour::IsAttackAllowed(const Piece& piece, const CellAttackInfo& attackInfo) const {
    if (attackInfo.hitType == HitType::Power) return true;
    return attackInfo.matchColours != MatchColors::None &&
           attackInfo.matchColours == piece.GetState<HitByColourState>()->Colors();
}

bool Colorable::CanTakeRandomColour(const Piece& piece) {
    const auto* const colorable = piece.Definition().GetComponent<Colorable>();
    // Pieces without the component aren't restricted here.
    return !colorable || colorable->canTakeRandomColour;
}
