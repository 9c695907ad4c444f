// Finds out why a level can't be played with the given pieces and settings.
#pragma once
#include <string>

class LevelData;
struct BoardAssets;

// Returns a sentence, or an empty string if the level is fine.
std::string FindLevelProblem(const LevelData& level, const BoardAssets& assets);
