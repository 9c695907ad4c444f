/*
 * Registers two target evaluators under their names and builds the systems for regions and
 * scrolling boards. Each maker takes from BoardParts what its system's constructor needs.
 */
#include "Register.h"

#include "LevelRegionSystem.h"
#include "LevelUnboxingSystem.h"
#include "ScrollingBoardGravity.h"
#include "ScrollingBoardSpawnSystem.h"
#include "ScrollingBoardTargetEvaluator.h"
#include "UnlockableAreasTargetEvaluator.h"
#include "board/spawning/Register.h"
#include "foundation/records/kinds.h"

void RegisterBoardRegions() {
    Kinds<TargetEvaluator>::Add<ScrollingBoardTargetEvaluator>("ScrollingBoard");
    Kinds<TargetEvaluator>::Add<TargetEvaluatorUnlockableAreas>("UnlockableAreas");
}

// The region system needs gravity to register its cell filter and to ask whether anything falls.
// It looks up the goals tracker itself, in Start.
std::unique_ptr<ISystem> MakeLevelRegionSystem(BoardParts& parts) {
    return std::make_unique<LevelRegionSystem>(parts.board, parts.Get<IGravitySystem>());
}

std::unique_ptr<ISystem> MakeUnlockableAreasSystem(BoardParts& parts) {
    return std::make_unique<UnlockableAreasSystem>(parts.board, parts.Get<IGravitySystem>(),
                                                   parts.Get<IGoalsTracker>());
}

std::unique_ptr<ISystem> MakeLevelUnboxingSystem(BoardParts& parts) {
    return std::make_unique<LevelUnboxingSystem>(parts.board);
}

// This is a GravitySystem that replaces the search for destinations and the detection of falls.
std::unique_ptr<ISystem> MakeScrollingBoardGravitySystem(BoardParts& parts) {
    return std::make_unique<ScrollingBoardGravitySystem>(parts.board);
}

// The difficulty factory comes from the spawning code, not from a system of this folder.
std::unique_ptr<ISystem> MakeScrollingBoardSpawnSystem(BoardParts& parts) {
    return std::make_unique<ScrollingBoardSpawnSystem>(parts.board, GetDifficultyFactory(parts));
}

std::unique_ptr<ISystem> MakeScrollingBoardSystem(BoardParts& parts) {
    return std::make_unique<ScrollingBoardSystem>(parts.board);
}
