// Marks power pieces. Each pair of them needs a row in PowerComboSystem.cpp. Without one, swapping
// the two costs a move and does nothing.
#pragma once
#include "board/definitions/PieceComponent.h"

struct Power final : PieceComponent {};
