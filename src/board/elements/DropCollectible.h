// Marks pieces that are collected at the bottom of the board. Until they get there, the board
// doesn't move on to the next region.
#pragma once
#include "board/definitions/PieceComponent.h"
#include "board/regions/IPieceRegionLogic.h"

struct DropCollectible final : PieceComponent, IPieceRegionLogic {
    bool PieceIsBlockingRegionAdvance(const Piece& piece) const override;
};
