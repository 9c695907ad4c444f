// Marks the pieces that go off.
#pragma once
#include "board/definitions/PieceComponent.h"

struct Power final : PieceComponent {};
