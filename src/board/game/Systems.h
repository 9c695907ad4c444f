// The systems that a board can have. Their order is part of the rules.
#pragma once
#include "board/systems/BoardParts.h"

#include <span>

std::span<const SystemRow> SystemRows();

// The systems that differ between the types of levels.
struct LevelTypeRow {
    LevelType type;
    SystemMaker makeGravity;
    SystemMaker makeSpawner;
    SystemMaker makeCustomSystem;  // null: none
};

const LevelTypeRow& GetLevelTypeRow(LevelType type);  // throws for unknown types
