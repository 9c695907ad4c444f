// Marks the pieces that are collected at the bottom of the board. On its way there one keeps its
// region open.
#pragma once
#include "board/definitions/PieceComponent.h"
#include "board/regions/IPieceRegionLogic.h"

struct DropCollectible final : PieceComponent, IPieceRegionLogic {
    bool PieceIsBlockingRegionAdvance(const Piece& piece) const override;
};
