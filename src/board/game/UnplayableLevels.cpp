#include "UnplayableLevels.h"

#include "BoardAssets.h"
#include "WaterFaults.h"
#include "board/level/LevelFaults.h"
#include "board/puzzles/PhysicsPuzzleTemplates.h"
#include "board/regions/AreasOutOfReach.h"

std::string WhyUnplayable(const LevelData& level, const BoardAssets& assets) {
    if (std::string fault = LevelFaults::FindUnplayable(level); !fault.empty()) return fault;
    if (std::string fault = FindAreaOutOfReach(level, assets.definitions); !fault.empty())
        return fault;
    return FindWaterFault(level, assets.definitions, assets.settings.Get<PhysicsPuzzleTemplates>());
}
