// Marks pieces that are collected at the bottom of the board. If a goal needs such a piece, the
// next region doesn't open while the piece is busy or has an open cell below it, even diagonally.
#pragma once
#include "board/definitions/PieceComponent.h"
#include "board/regions/IPieceRegionLogic.h"

struct DropCollectible final : PieceComponent, IPieceRegionLogic {
    bool PieceIsBlockingRegionAdvance(const Piece& piece) const override;
};
