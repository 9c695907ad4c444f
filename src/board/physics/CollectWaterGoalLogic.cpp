#include "CollectWaterGoalLogic.h"

#include "PhysicsSystem.h"

#include <algorithm>
#include <cmath>

int ShareOf(int amount, int percent) {
    return int(std::nearbyint(float(percent) / 100 * float(amount)));
}

CollectWaterGoalLogic::CollectWaterGoalLogic(IGameBoard& gameBoard, const LevelGoal& levelGoal)
    : GoalLogicBase(levelGoal),
      percent_(levelGoal.pieceGoal),
      physicsSystem_(gameBoard.GetSystem<PhysicsSystem>()) {
    if (auto* const physics = gameBoard.GetSystem<PhysicsSystem>())
        simulated_ = physics->OnSimulate.Connect([this] { UpdateState(); });
}

// Once reached it stays so.
void CollectWaterGoalLogic::UpdateState() {
    if (IsGoalComplete()) return;
    const auto water = physicsSystem_->CalculateWaterStats();
    const int left = std::max(ShareOf(water.maxPossible, percent_) - water.collected, 0);
    if (std::exchange(goalAmountLeft_, left) != left) GoalStateChanged.Raise();
}
