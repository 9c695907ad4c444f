// Why no board can be made of a level, with the pieces and settings that there are.
#pragma once
#include <string>

class LevelData;
struct BoardAssets;

std::string WhyUnplayable(const LevelData& level,
                          const BoardAssets& assets);  // a sentence, or nothing
