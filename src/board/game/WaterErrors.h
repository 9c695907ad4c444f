// Finds faults in the water of a level: unknown puzzles, and goals that can't be reached.
#pragma once
#include <string>

class LevelData;
class PhysicsPuzzleTemplates;
class PieceDefinitions;

// Returns a sentence that names the level, or an empty string if the water is fine.
std::string FindWaterError(const LevelData& level, const PieceDefinitions& definitions,
                           const PhysicsPuzzleTemplates* puzzles);
