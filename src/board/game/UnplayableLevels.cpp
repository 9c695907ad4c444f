#include "UnplayableLevels.h"

#include "BoardAssets.h"
#include "board/level/LevelFaults.h"
#include "board/physics/PhysicsPuzzleTemplates.h"
#include "board/physics/WaterFaults.h"

std::string WhyUnplayable(const LevelData& level, const BoardAssets& assets) {
    if (std::string fault = LevelFaults::FindUnplayable(level); !fault.empty()) return fault;
    return FindWaterFault(level, assets.definitions, assets.settings.Get<PhysicsPuzzleTemplates>());
}
