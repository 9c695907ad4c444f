// Levels whose water can't do what they need of it.
#pragma once
#include <string>

class LevelData;
class PhysicsPuzzleTemplates;
class PieceDefinitions;

// A sentence with the level and the cell, or nothing.
std::string FindWaterFault(const LevelData& level, const PieceDefinitions& definitions,
                           const PhysicsPuzzleTemplates* puzzles);
