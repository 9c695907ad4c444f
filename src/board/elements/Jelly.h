// Taps and swaps don't damage its piece.
#pragma once
#include "board/definitions/PieceComponent.h"

struct Jelly final : PieceComponent {
    void PieceInitialized(Piece& piece) const override;
};
