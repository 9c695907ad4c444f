#include "VisualSeekerToAny.h"

#include "board/seekers/Seeker.h"

// Only the parts of the piece are hidden, because it must still show how it goes off.
void VisualSeekerToAny::ShowCombo(SeekerToAny&, const ComboLogicInput& input) {
    const Piece& payload = input.pieceA->Has<Seeker>() ? *input.pieceB : *input.pieceA;
    if (const VisualPiece* const piece = VisualBoard().GetVisualPiece(payload))
        for (Node* const part : piece->Owner().Children()) part->SetActive(false);
}
