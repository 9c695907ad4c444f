// The systems of every board, in the order that is part of the rules.
#pragma once
#include "board/systems/BoardParts.h"

#include <span>

std::span<const SystemRow> SystemRows();

// What differs between the kinds of levels.
struct LevelTypeRow {
    LevelType type;
    SystemMaker makeGravity;
    SystemMaker makeSpawner;
    SystemMaker makeCustomSystem;  // null: none
};

const LevelTypeRow& GetLevelTypeRow(LevelType type);  // fails for a kind that nobody builds yet
