// Marks the pieces that are collected at the bottom of the board.
#pragma once
#include "board/definitions/PieceComponent.h"

struct DropCollectible final : PieceComponent {};
