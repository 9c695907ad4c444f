// Marks the pieces that go off.
#pragma once
#include "board/model/PieceComponent.h"

struct Power final : PieceComponent {};
