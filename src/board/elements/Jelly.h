// Protects its piece from taps and swaps.
#pragma once
#include "board/definitions/PieceComponent.h"

struct Jelly final : PieceComponent {
    void PieceInitialized(Piece& piece) const override;
};
