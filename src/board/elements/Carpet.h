// Marks the floor pieces that are carpet.
#pragma once
#include "CarpetState.h"
#include "board/definitions/PieceComponent.h"

struct Carpet final : ComponentWith<CarpetState> {};
