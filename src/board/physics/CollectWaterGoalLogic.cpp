#include "CollectWaterGoalLogic.h"

#include "PhysicsSystem.h"
#include "board/level/PhysicsLevelFeatureData.h"
#include "foundation/records/type_name.h"

#include <algorithm>
#include <cmath>

int PercentOf(int amount, int percent) {
    return int(std::nearbyint(float(percent) / 100 * float(amount)));
}

CollectWaterGoalLogic::CollectWaterGoalLogic(IGameBoard& gameBoard, const LevelGoal& levelGoal)
    : GoalLogicBase(levelGoal),
      percent_(levelGoal.pieceGoal),
      physicsSystem_(gameBoard.GetSystem<PhysicsSystem>()) {
    if (auto* const physics = gameBoard.GetSystem<PhysicsSystem>())
        simulated_ = physics->OnSimulate.Connect([this] { UpdateState(); });
}

std::string CollectWaterGoalLogic::IconId() const {
    return PieceId() + "-" +
           std::string(NameOfChoice(physicsSystem_->PhysicsLevelSettings().theme));
}

// Once the goal is complete, it stays complete.
void CollectWaterGoalLogic::UpdateState() {
    if (IsGoalComplete()) return;
    const auto water = physicsSystem_->CalculateWaterStats();
    const int left = std::max(PercentOf(water.maxPossible, percent_) - water.collected, 0);
    if (std::exchange(goalAmountLeft_, left) != left) GoalStateChanged.Raise();
}
