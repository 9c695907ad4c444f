// Finds levels with a locked area that can never open, because its goal can't be reached while it's
// closed.
#pragma once
#include <string>

class LevelData;
class PieceDefinitions;

// Describes the first such area in a sentence. Empty if there is none.
std::string FindUnreachableArea(const LevelData& level, const PieceDefinitions& definitions);
