// The goal to drain a part of all the water that a level can give. Its number is that part, in
// hundredths.
#pragma once
#include "board/goals/GoalLogicBase.h"

class IGameBoard;
class PhysicsSystem;

int ShareOf(int amount, int percent);  // halves go to the even number

class CollectWaterGoalLogic final : public GoalLogicBase {
public:
    static constexpr std::string_view id = "CollectWater";  // by which definitions name it

    CollectWaterGoalLogic(IGameBoard& gameBoard, const LevelGoal& levelGoal);

    std::string IconId() const override;  // of what flows on this board
    int GoalAmountLeft() const override { return goalAmountLeft_; }
    int GoalHealthLeft() const override { return goalAmountLeft_; }
    bool HasSpecialCountingRules() const override { return true; }
    bool IsGoalComplete() const override { return goalAmountLeft_ < 1; }
    bool IsMatch(std::string_view, MatchColors) const override { return false; }
    bool CellContributesTowardsActiveGoal(const Cell&) const override { return false; }

private:
    void UpdateState();

    const int percent_;
    const PhysicsSystem* const physicsSystem_;
    int goalAmountLeft_ = 1;  // nobody has looked yet: it isn't reached
    Connection simulated_;
};
