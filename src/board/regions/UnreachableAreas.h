// Finds levels with a locked area that can never open, because its goal needs what is inside.
#pragma once
#include <string>

class LevelData;
class PieceDefinitions;

// Describes the first such area in a sentence. Empty if there is none.
std::string FindUnreachableArea(const LevelData& level, const PieceDefinitions& definitions);
