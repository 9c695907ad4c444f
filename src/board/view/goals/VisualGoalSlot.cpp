#include "VisualGoalSlot.h"

#include "engine/canvas/text.h"
#include "engine/node/rectangle.h"
#include "foundation/fibers/fiber_animation.h"
#include "foundation/fibers/fiber_helper.h"

void VisualGoalSlot::Members(MemberList& m) {
    m("goalAmountLabel", goalAmountLabel_);
    m("visualsPivot", visualsPivot_);
    m("checkmark", checkmark_);
    m("goalCompleteAnimationBounceOffset", goalCompleteAnimationBounceOffset_);
    m("goalCompleteAnimationBounce", goalCompleteAnimationBounce_);
    m("goalCompleteAnimationScale", goalCompleteAnimationScale_);
}

void VisualGoalSlot::Initialize(IGoalData& goal, VisualGoalPiece& icon) {
    goal_ = &goal;
    pieceId_ = goal.PieceId();
    colors_ = goal.Colors();
    goalAmountLeft_ = goal.GoalAmountLeft();

    Node& shown = icon.Owner();
    shown.SetParent(*visualsPivot_);
    shown.SetLayerBelow(Owner().layer);
    shown.position = {};
    shown.scale = {1, 1, 1};
    shown.GetRectangle().SetSize(GetVisualPivotSize());

    goalStateChanged_ = goal.GoalStateChanged.Connect([this] { UpdateGoalAmount(0); });
    UpdateGoalAmount(0);
}

bool VisualGoalSlot::IsMatch(std::string_view pieceId, MatchColors colors) const {
    return pieceId == pieceId_ && colors == colors_;
}

Vector2 VisualGoalSlot::GetVisualPivotSize() const { return visualsPivot_->GetRectangle().Size(); }

// Three kinds of goals count in three ways. A plain one counts what has landed here, not what the
// rules know already.
void VisualGoalSlot::UpdateGoalAmount(int amountCollected) {
    if (goal_->IsCollectItemGoal()) {
        goalAmountLeft_ += amountCollected;
        checkmark_->SetActive(false);
        goalAmountLabel_->Owner().SetActive(true);
        goalAmountLabel_->Set(std::to_string(goal_->GoalAmountLeft()));
        return;
    }
    const bool special = goal_->HasSpecialCountingRules();
    goalAmountLeft_ = special ? goal_->GoalAmountLeft() : goalAmountLeft_ - amountCollected;
    const bool counts = goalAmountLeft_ > 0, complete = !counts && goal_->IsGoalComplete();
    checkmark_->SetActive(complete);
    goalAmountLabel_->Owner().SetActive(counts);
    if (counts) goalAmountLabel_->Set(std::to_string(goalAmountLeft_));
    if (complete && (special || amountCollected)) TriggerGoalCompleteAnimation();
}

void VisualGoalSlot::TriggerGoalCompleteAnimation() {
    if (completing_.IsTerminated()) completing_.Start(GoalCompleteAnimation());
}

Routine VisualGoalSlot::GoalCompleteAnimation() {
    const Vector3 place = checkmark_->position;
    co_yield FiberHelper::RunParallel(
        {FiberAnimation::Animate(
             0, goalCompleteAnimationBounce_,
             [mark = checkmark_, place, offset = goalCompleteAnimationBounceOffset_](float part) {
                 if (mark) mark->position = place + offset * part;
             }),
         FiberAnimation::Animate(0, goalCompleteAnimationScale_, [mark = checkmark_](float part) {
             if (mark) mark->scale = {part, part, 1};
         })});
}
