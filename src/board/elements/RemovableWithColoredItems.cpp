#include "RemovableWithColoredItems.h"

#include "board/model/Piece.h"

// A state begins with four colours, and this adds the same four again. A level can replace them
// all, but GameBoard/Pieces/pincushion only has eight pins, so any further items are invisible.
void RemovableWithColoredItems::SetInitialState(ColoredItemsState& state) const {
    for (const MatchColors colour :
         {MatchColors::Blue, MatchColors::Red, MatchColors::Green, MatchColors::Yellow})
        state.items.push_back(colour);
}

static void TakeItem(const HitInfo& hit) {
    auto& state = *hit.piece->GetState<ColoredItemsState>();
    if (hit.attackInfo.matchColours != MatchColors::None)
        state.ColourHit(hit.attackInfo.matchColours);
    else
        state.PowerHit();
    if (state.items.empty()) hit.piece->Die();
}

void RemovableWithColoredItems::PieceInitialized(Piece& piece) const {
    piece.KeepConnection(piece.WasHit.Connect(TakeItem));
}
