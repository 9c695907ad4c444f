// One goal in the panel: its icon, and how many pieces are still needed.
#pragma once
#include "VisualGoalPiece.h"
#include "board/goals/IGoalsTracker.h"
#include "engine/node/node.h"
#include "foundation/fibers/fiber.h"
#include "foundation/values/curve.h"

#include <algorithm>

class Particles;
class Text;

// A component on a slot, or below it, that reacts when the number changes.
struct VisualGoalSlotExtension : Component {
    virtual void OnGoalAmountUpdated(int goalAmount, bool hadPieceAnimateToGoal) = 0;
};

class VisualGoalSlot : public Component {
public:
    void Members(MemberList& m) override;
    void Initialize(IGoalData& goal, VisualGoalPiece& icon);
    void UpdateGoalAmount(int amountCollected, bool hadPieceAnimateToGoal);

    // Must accept the same pieces as GoalLogicBase::IsMatch. Others count for the goal, but the
    // number in the panel stays the same.
    bool IsMatch(std::string_view pieceId, MatchColors colors) const;
    bool IsPlaying() const { return !completing_.IsTerminated(); }  // while its check mark appears
    bool IsCounting() const { return goalAmountLeft_ > 0; }
    int AmountToCollect() const { return countsUp_ ? 0 : std::max(goalAmountLeft_, 0); }
    Vector3 GetPivotPosition() const { return visualsPivot_->WorldPosition(); }
    Vector2 GetVisualPivotSize() const;

private:
    void Count(int amountCollected);
    void ShowAmount(int amount);
    void TriggerGoalCompleteAnimation();
    Routine GoalCompleteAnimation();

    Ref<Text> goalAmountLabel_;
    Ref<Node> visualsPivot_, checkmark_;
    Ref<Node> goalCompleteAnimationBouncePivot_, goalCompleteAnimationScalePivot_;
    Vector3 goalCompleteAnimationBounceOffset_;
    Curve goalCompleteAnimationBounce_, goalCompleteAnimationScale_;
    Ref<Particles> goalCompleteParticles_;
    Ref<Node> tutorialHighlight_;

    std::string pieceId_;
    MatchColors colors_{};
    int goalAmountLeft_ = 0;
    bool countsUp_ = false;  // the goal is to collect as many as possible
    IGoalData* goal_ = nullptr;
    Connection goalStateChanged_;
    Fiber completing_;
};

// Makes the goal's icon swell when a piece flies into it.
class VisualGoalLandingBounce : public VisualGoalSlotExtension {
public:
    void Members(MemberList& m) override;
    void OnGoalAmountUpdated(int goalAmount, bool hadPieceAnimateToGoal) override;

private:
    Ref<Node> pivot_;
    Curve scaleCurve_;
    Fiber bouncing_;
};
