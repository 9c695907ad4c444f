// Marks the floor pieces that are carpet.
#pragma once
#include "CarpetState.h"
#include "board/model/PieceComponent.h"

struct Carpet final : ComponentWith<CarpetState> {};
