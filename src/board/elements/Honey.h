// Marks the pieces that are drawn as one surface of honey. What they do comes from other
// components.
#pragma once
#include "board/definitions/PieceComponent.h"

struct Honey final : PieceComponent {};
