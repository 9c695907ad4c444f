// Marks power pieces.
#pragma once
#include "board/definitions/PieceComponent.h"

struct Power final : PieceComponent {};
