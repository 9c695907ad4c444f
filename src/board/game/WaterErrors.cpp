#include "WaterErrors.h"

#include "board/definitions/PieceDefinition.h"
#include "board/goals/PieceSpecificGoalLogic.h"
#include "board/level/LevelData.h"
#include "board/level/LevelRegions.h"
#include "board/level/PhysicsLevelFeatureData.h"
#include "board/level/UnlockableAreasData.h"
#include "board/physics/CollectWaterGoalLogic.h"
#include "board/physics/PhysicsPuzzle.h"
#include "board/puzzles/PhysicsPuzzleTemplates.h"

#include <algorithm>

namespace {
struct WaterErrorFinder {
    const LevelData& level;
    const PieceDefinitions& definitions;
    const PhysicsPuzzleTemplates* puzzles;

    std::string FormatError(const std::string& fault) const {
        return "Level \"" + level.name + "\": " + fault;
    }

    const PhysicsPuzzleTemplate* TemplateOf(const PieceData& piece,
                                            const PhysicsPuzzle& puzzle) const {
        std::string id = puzzle.puzzle;
        for (const auto& state : piece.states)
            if (const auto* const own = dynamic_cast<const PhysicsPuzzleState*>(state.get()))
                id = own->puzzleId.value_or("");
        return puzzles ? puzzles->Find(id) : nullptr;
    }

    bool IsOpenAtStart(Coord at) const {
        const auto* const regions = level.GetData<LevelRegions>();
        if (regions && !regions->regions.empty() && !regions->regions.front().Contains(at))
            return false;
        const auto* const areas = level.GetData<UnlockableAreasData>();
        return !areas || std::ranges::none_of(areas->areas, [at](const UnlockableAreaData& area) {
            return area.Contains(at);
        });
    }

    bool IsForWater(const LevelGoal& goal) const {
        const auto* const kind = definitions.Get(goal.pieceId);
        const auto* const own = kind ? kind->GetComponent<PieceSpecificGoalLogic>() : nullptr;
        return own && own->goalLogicType == CollectWaterGoalLogic::id;
    }

    std::vector<const LevelGoal*> WaterGoals() const {
        std::vector<const LevelGoal*> found;
        const auto add = [&](const LevelGoal& goal) {
            if (IsForWater(goal)) found.push_back(&goal);
        };
        if (const auto* const goals = level.GetData<LevelGoals>())
            std::ranges::for_each(goals->goals, add);
        if (const auto* const areas = level.GetData<UnlockableAreasData>())
            std::ranges::for_each(areas->areas, add, &UnlockableAreaData::unlockGoal);
        return found;
    }

    bool GivesWater(const PieceData& piece, const PieceDefinition& kind) const {
        const auto* const settings = level.GetData<PhysicsLevelFeatureData>();
        const auto* const puzzle = kind.GetComponent<PhysicsPuzzle>();
        return kind.HasComponent<Water>() ||
               (kind.HasComponent<WaterSpawner>() &&
                (!settings || settings->waterPerSpawnPoint > 0)) ||
               (puzzle && TemplateOf(piece, *puzzle)->startingWaterCount > 0);
    }

    std::string Find() const {
        if (!level.boardData.pieces) return {};
        bool flows = false;
        const PieceData* source = nullptr;
        for (const PieceData& piece : *level.boardData.pieces) {
            const PieceDefinition* const kind = definitions.Get(piece.id);
            if (!kind || !kind->FindComponentImplementing<IPhysicsComponent>()) continue;
            const auto* const puzzle = kind->GetComponent<PhysicsPuzzle>();
            if (puzzle && !TemplateOf(piece, *puzzle))
                return FormatError("unknown puzzle at " + piece.pos.ToString());
            flows |= puzzle || IsOpenAtStart(piece.pos);
            if (!source && GivesWater(piece, *kind)) source = &piece;
        }
        return FindGoalError(source, flows);
    }

    // A goal of 0% would be reached at once, and one of more than 100% never.
    std::string FindGoalError(const PieceData* source, bool flows) const {
        const auto goals = WaterGoals();
        if (goals.empty()) return {};
        for (const LevelGoal* const goal : goals)
            if (goal->pieceGoal < 1 || goal->pieceGoal > 100)
                return FormatError("a water goal must be from 1 to 100 per cent, not " +
                                   std::to_string(goal->pieceGoal));
        if (!source) return FormatError("its goal is water, but nothing on the board gives any");
        return flows ? ""
                     : FormatError(
                           "its goal is water, but the water at " + source->pos.ToString() +
                           " never flows: no cell with water, taps or drains is open at the start");
    }
};
}  // namespace

std::string FindWaterError(const LevelData& level, const PieceDefinitions& definitions,
                           const PhysicsPuzzleTemplates* puzzles) {
    return WaterErrorFinder{level, definitions, puzzles}.Find();
}
