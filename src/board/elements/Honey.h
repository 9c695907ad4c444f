// Marks pieces that are drawn as one surface of honey. Their behaviour comes from other components.
#pragma once
#include "board/definitions/PieceComponent.h"

struct Honey final : PieceComponent {};
