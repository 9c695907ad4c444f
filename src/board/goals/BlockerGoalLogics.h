// Goals for large blockers. They count what is left of the blockers.
#pragma once
#include "GoalLogicBase.h"
#include "board/model/PieceTrackingList.h"

struct HitInfo;
struct IRetractableBlockerGroups;
struct StateClass;

// Raises its events for every hit, up to the one that completes the goal.
class MegaBlockerGoalLogicBase : public GoalLogicBase, public IGoalConsumer {
public:
    // health is the class of the state with the hit points. Pieces without such a state count as 1
    // until they're removed.
    MegaBlockerGoalLogicBase(IGameBoard& gameBoard, const LevelGoal& assetGoal,
                             const StateClass& health);

    bool HasHitPoints(const PieceDefinition& definition) const;

    int GoalAmountLeft() const override { return CalculateGoalHealth(); }
    int GoalHealthLeft() const override { return CalculateGoalHealth(); }
    bool IsCollectItemGoal() const override { return true; }
    bool HasSpecialCountingRules() const override { return true; }
    bool IsGoalComplete() const override { return CalculateGoalHealth() < 1; }
    bool IsMatch(std::string_view id, MatchColors) const override { return id == PieceId(); }
    bool CellContributesTowardsActiveGoal(const Cell& cell) const override;
    bool PieceHitForGoal(Piece& piece) override;

private:
    int CalculateGoalHealth() const;
    void OnPieceWasHit(const HitInfo& hit);

    const StateClass& health_;
    const PieceTrackingList pieceTrackingList_;
    bool updatedOnGoalComplete_ = false;
    Connection pieceWasHit_;
};

struct MegaBlockerGoalLogic final : MegaBlockerGoalLogicBase {
    MegaBlockerGoalLogic(IGameBoard& gameBoard, const LevelGoal& assetGoal);
};

// The hit points are the coloured items that the blocker still holds.
struct ColoredMegaBlockerGoalLogic final : MegaBlockerGoalLogicBase {
    ColoredMegaBlockerGoalLogic(IGameBoard& gameBoard, const LevelGoal& assetGoal);
};

// Counts whole blockers.
class RetractableBlockerGoalLogic final : public GoalLogicBase {
public:
    RetractableBlockerGoalLogic(IGameBoard& gameBoard, const LevelGoal& assetGoal);
    RetractableBlockerGoalLogic(IRetractableBlockerGroups* groups, const LevelGoal& assetGoal);

    int GoalAmountLeft() const override;
    int GoalHealthLeft() const override;
    bool IsGoalComplete() const override { return GoalAmountLeft() < 1; }
    bool IsMatch(std::string_view id, MatchColors) const override { return id == PieceId(); }
    bool CellContributesTowardsActiveGoal(const Cell& cell) const override;

private:
    const IRetractableBlockerGroups* const groups_;  // null if the board has no such system
    Connection groupAdded_, groupRemoved_;
};
