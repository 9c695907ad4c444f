// A blocker that holds items in several colours, and is removed with the last of them.
#pragma once
#include "ColoredItemsState.h"
#include "board/definitions/PieceComponent.h"

struct RemovableWithColoredItems final : ComponentWithState<ColoredItemsState> {
    void PieceInitialized(Piece& piece) const override;

protected:
    void SetInitialState(ColoredItemsState& state) const override;
};
