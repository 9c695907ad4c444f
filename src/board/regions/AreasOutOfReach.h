// Levels whose locked areas wait for what can't be had before they open.
#pragma once
#include <string>

class LevelData;
class PieceDefinitions;

// The first such area, as a sentence, or nothing.
std::string FindAreaOutOfReach(const LevelData& level, const PieceDefinitions& definitions);
