#include "Systems.h"

#include "StabilityMonitoringSystem.h"
#include "StatsTrackingSystem.h"
#include "SwapTutorialSystem.h"
#include "board/attacks/Register.h"
#include "board/blockers/Register.h"
#include "board/boosters/Register.h"
#include "board/combos/Register.h"
#include "board/elements/Register.h"
#include "board/goals/Register.h"
#include "board/gravity/Register.h"
#include "board/hints/Register.h"
#include "board/level/LevelBasicData.h"
#include "board/magic/Register.h"
#include "board/matching/Register.h"
#include "board/physics/Register.h"
#include "board/power/Register.h"
#include "board/puzzles/Register.h"
#include "board/regions/Register.h"
#include "board/seekers/Register.h"
#include "board/sources/Register.h"
#include "board/spawning/Register.h"
#include "board/targets/Register.h"
#include "board/tutorials/TutorialRunner.h"

#include <stdexcept>

namespace {
template <class System> std::unique_ptr<ISystem> Make(BoardParts& parts) {
    return std::make_unique<System>(parts.board);
}

// ---------------------------------------------------------------- kinds of levels
constexpr LevelTypeRow levelTypes[] = {
    {LevelType::Normal, MakeGravitySystem, MakeTopSpawnerSystem, nullptr},
    {LevelType::TimedGoals, MakeGravitySystem, MakeTopSpawnerSystem, nullptr},
    {LevelType::Bonus, MakeGravitySystem, MakeTopSpawnerSystem, nullptr},
    {LevelType::TimedBonus, MakeGravitySystem, MakeTopSpawnerSystem, nullptr},
    {LevelType::Challenge, MakeGravitySystem, MakeTopSpawnerSystem, nullptr},
    {LevelType::Scrolling, MakeScrollingBoardGravitySystem, MakeScrollingBoardSpawnSystem,
     MakeScrollingBoardSystem},
};

// ---------------------------------------------------------------- special rows
// Also creates gravity and the tutorial system. Their own rows come later, but some systems before
// those rows already need them.
std::unique_ptr<ISystem> MakeStatsAndEarlySystems(BoardParts& parts) {
    auto stats = Make<StatsTrackingSystem>(parts);
    parts.swapTutorial = std::make_unique<SwapTutorialSystem>(parts.board, TutorialRunner::Make);
    parts.gravity = GetLevelTypeRow(parts.board.LevelType()).makeGravity(parts);
    return stats;
}

std::unique_ptr<ISystem> MakeSpawner(BoardParts& parts) {
    return GetLevelTypeRow(parts.board.LevelType()).makeSpawner(parts);
}

std::unique_ptr<ISystem> MakeCustomSystem(BoardParts& parts) {
    const SystemMaker make = GetLevelTypeRow(parts.board.LevelType()).makeCustomSystem;
    return make ? make(parts) : nullptr;
}

std::unique_ptr<ISystem> TakeGravity(BoardParts& parts) { return std::move(parts.gravity); }
std::unique_ptr<ISystem> TakeSwapTutorial(BoardParts& parts) {
    return std::move(parts.swapTutorial);
}

// ---------------------------------------------------------------- the table
bool HasHints(const BoardParams& params) { return params.enableHintAndShuffleSystem; }
bool HasGravity(const BoardParams& params) { return params.enableGravity; }

// Systems are created, notified and ticked in this order. If you move a row, levels and recorded
// games play differently.
constexpr SystemRow systemRows[] = {
    {"MovesTracker", nullptr, MakeMovesTracker},
    {"StatsTrackingSystem", nullptr, MakeStatsAndEarlySystems},
    {"PhysicsSystem", nullptr, MakePhysicsSystem},
    {"RocketHeadUtility", nullptr, MakeRocketHeadUtility},
    {"PhysicsPuzzleSystem", nullptr, MakePhysicsPuzzleSystem},
    {"LevelRegionSystem", nullptr, MakeLevelRegionSystem},
    {"spawner of the level type", nullptr, MakeSpawner},
    {"gravity of the level type", nullptr, TakeGravity},
    {"MatchingSystem", nullptr, MakeMatchingSystem},
    {"AttackSystem", nullptr, MakeAttackSystem},
    {"RetractableBlockerSystem", nullptr, MakeRetractableBlockerSystem},
    {"GoalsTracker", nullptr, MakeGoalsTracker},
    {"UnlockableAreasSystem", nullptr, MakeUnlockableAreasSystem},
    {"MagicSystem", nullptr, MakeMagicSystem},
    {"SeekersTargetEvaluationSystem", nullptr, MakeSeekersTargetEvaluationSystem},
    {"SeekerSystem", nullptr, MakeSeekerSystem},
    {"PowerComboSystem", nullptr, MakePowerComboSystem},
    {"ActivePowerPiecesSystem", nullptr, MakeActivePowerPiecesSystem},
    {"CarpetAttackSystem", nullptr, MakeCarpetAttackSystem},
    {"RandomMatchColorsAssignmentSystem", nullptr, MakeRandomMatchColorsAssignmentSystem},
    {"SpreaderSystem", nullptr, MakeSpreaderSystem},
    {"StabilityMonitoringSystem", nullptr, Make<StabilityMonitoringSystem>},
    {"HintSystem", HasHints, MakeHintSystem},
    {"ShuffleSystem", HasHints, MakeShuffleSystem},
    {"BoosterSystem", nullptr, MakeBoosterSystem},
    {"PiecesReplacerSystem", nullptr, MakePiecesReplacerSystem},
    {"SwapTutorialSystem", nullptr, TakeSwapTutorial},
    {"DropCollectorSystem", nullptr, MakeDropCollectorSystem},
    {"DropperContainerSystem", nullptr, MakeDropperContainerSystem},
    {"CageSystem", nullptr, MakeCageSystem},
    {"CherryCollectorSystem", nullptr, MakeCherryCollectorSystem},
    {"ConsecutiveBlockerSystem", nullptr, MakeConsecutiveBlockerSystem},
    {"MirrorSystem", nullptr, MakeMirrorSystem},
    {"LevelUnboxingSystem", nullptr, MakeLevelUnboxingSystem},
    {"PowerPieceUtility", nullptr, MakePowerPieceUtility},
    {"PowerPieceContainerSystem", nullptr, MakePowerPieceContainerSystem},
    {"LimitedCollectorSystem", nullptr, MakeLimitedCollectorSystem},
    {"HardLimitedCollectorSystem", nullptr, MakeHardLimitedCollectorSystem},
    {"LauncherSystem", nullptr, MakeLauncherSystem},
    {"MagicColorPickerSystem", nullptr, MakeMagicColorPickerSystem},
    {"PortalSystem", HasGravity, MakePortalSystem},
    {"systems of the level type", nullptr, MakeCustomSystem},
};
}  // namespace

std::span<const SystemRow> SystemRows() { return systemRows; }

const LevelTypeRow& GetLevelTypeRow(LevelType type) {
    for (const LevelTypeRow& row : levelTypes)
        if (row.type == type) return row;
    throw std::logic_error("Missing level ILevelTypeGameboardFactory for " +
                           std::to_string(int(type)));
}
