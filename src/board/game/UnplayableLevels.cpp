#include "UnplayableLevels.h"

#include "BoardAssets.h"
#include "WaterErrors.h"
#include "board/level/LevelFaults.h"
#include "board/puzzles/PhysicsPuzzleTemplates.h"
#include "board/regions/UnreachableAreas.h"

std::string FindLevelProblem(const LevelData& level, const BoardAssets& assets) {
    if (std::string fault = LevelFaults::FindProblem(level); !fault.empty()) return fault;
    if (std::string fault = FindUnreachableArea(level, assets.definitions); !fault.empty())
        return fault;
    return FindWaterError(level, assets.definitions, assets.settings.Get<PhysicsPuzzleTemplates>());
}
