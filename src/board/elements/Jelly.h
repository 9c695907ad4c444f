// Taps and swaps never harm such a piece.
#pragma once
#include "board/definitions/PieceComponent.h"

struct Jelly final : PieceComponent {
    void PieceInitialized(Piece& piece) const override;
};
