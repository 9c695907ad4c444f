/*
 * Makes the physics of boards known to the registries, so that components, states, settings, goals
 * and evaluators can be found by name, and creates the board's physics system.
 */
#include "Register.h"

#include "CollectWaterGoalLogic.h"
#include "PhysicsPuzzle.h"
#include "PhysicsSettings.h"
#include "PhysicsSystem.h"
#include "TargetEvaluatorWater.h"
#include "board/goals/PieceSpecificGoalLogic.h"
#include "foundation/records/kinds.h"

void RegisterBoardPhysics() {
    PieceComponentRegistry::Add<Water>("Water");
    PieceComponentRegistry::Add<WaterSpawner>("WaterSpawner");
    PieceComponentRegistry::Add<WaterCollector>("WaterCollector");
    PieceComponentRegistry::Add<WaterPipe>("WaterPipe");
    PieceComponentRegistry::Add<PhysicsPuzzle>("PhysicsPuzzle");

    Kinds<RuntimeState>::Add<PhysicsPuzzleState>("PhysicsPuzzleState");
    Kinds<SettingsBlock>::Add<PhysicsSettings>("Physics");
    Kinds<IGoalLogicFactory>::Add<GoalLogicFactoryOf<CollectWaterGoalLogic>>(
        CollectWaterGoalLogic::id);
    Kinds<TargetEvaluator>::Add<TargetEvaluatorWater>("Water");
}

// Made without looking for water: the system stays inactive unless OnBoardLoaded finds a piece
// that needs physics.
std::unique_ptr<ISystem> MakePhysicsSystem(BoardParts& parts) {
    return std::make_unique<PhysicsSystem>(parts.board);
}
