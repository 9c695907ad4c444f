/*
 * Lets reward items fly to a widget that slides into view for them and pulses on impact. Announced
 * items are kept in a list until they arrive or are destroyed, and that list decides when the
 * widget may leave. Sliding in and out share one fibre, so a new slide starts only after the
 * previous one has ended, while pulses have a fibre of their own. OnUpdate steps both.
 */
#include "RewardWidgets.h"

#include "engine/motion/transform_animation.h"
#include "foundation/collections/contains.h"
#include "foundation/fibers/fiber_helper.h"
#include "foundation/records/members.h"
#include "ui/flights/TransformMoveUtility.h"

#include <algorithm>

void AllRewardsWidgetWithNoAmount::Members(MemberList& m) {
    // Only the set-up is listed. The items on their way and isAnimatedIn_ are state of the running
    // game.
    m("collectPosition", collectPosition_);
    m("ignoreInventoryIds", ignoreInventoryIds_);
    m("visualCollectPivot", visualCollectPivot_);
    m("visualCollectPivotIn", visualCollectPivotIn_);
    m("animateVisualCollectPivotDuration", animateVisualCollectPivotDuration_);
    m("animateVisualCollectPivotCurve", animateVisualCollectPivotCurve_);
    m("delayBeforeAnimatingOut", delayBeforeAnimatingOut_);
    m("impactScaleDuration", impactScaleDuration_);
    m("impactScaleCurve", impactScaleCurve_);
}

bool AllRewardsWidgetWithNoAmount::SupportsId(std::string_view itemId) const {
    // With an empty list, every id is accepted.
    return !Contains(ignoreInventoryIds_, itemId);
}

void AllRewardsWidgetWithNoAmount::OnUpdate() {
    // An icon that was destroyed on its way never arrives.
    if (std::erase_if(itemsOnTheirWay_, [](const Ref<Node>& item) { return !item; }))
        LeaveIfAllHaveArrived();
    // Both fibres are in the manual bucket and are stepped here. A slide started just above gets a
    // step in the same frame.
    animateMoveFiber_.Step();
    animateImpactFiber_.Step();
}

void AllRewardsWidgetWithNoAmount::OnDestroyed() {
    // The slide routines use the widget and its pivot after their waits without checking them, so
    // they must not go on once the widget is destroyed.
    animateMoveFiber_.Terminate();
    animateImpactFiber_.Terminate();
}

// ---------------------------------------------------------------- coming and going
void AllRewardsWidgetWithNoAmount::VisualItemWillMoveToCollectPosition(Node& item) {
    // An item announced twice is listed once, so that a single arrival clears it.
    if (Contains(itemsOnTheirWay_, Ref<Node>(item))) return;
    itemsOnTheirWay_.emplace_back(item);
    if (!isAnimatedIn_ && animateMoveFiber_.IsTerminated())
        animateMoveFiber_.Start(AnimateCollectVisualsIn(*this));
}

void AllRewardsWidgetWithNoAmount::VisualItemHasMovedToPosition(Node& item) {
    // The erase returns how many entries it removed. For an item that was never announced that is
    // 0, and nothing happens.
    if (std::erase(itemsOnTheirWay_, Ref<Node>(item))) LeaveIfAllHaveArrived();
}

void AllRewardsWidgetWithNoAmount::LeaveIfAllHaveArrived() {
    // The flag is set only at the end of the slide in, so this can't start the way out from a
    // half-finished position.
    if (isAnimatedIn_ && animateMoveFiber_.IsTerminated() && itemsOnTheirWay_.empty())
        animateMoveFiber_.Start(AnimateCollectVisualsOut(*this));
}

Routine AllRewardsWidgetWithNoAmount::AnimateCollectVisualsIn(
    Ref<AllRewardsWidgetWithNoAmount> widget) {
    const Ref<Node> pivot = widget->visualCollectPivot_;
    // Turns the goal's world position into the pivot's own space. For an unrotated, unscaled pivot
    // at its zero position, a goal 200 units to the left gives (-200, 0, 0). This is worked out
    // before the slide, because the pivot's matrix changes as it moves.
    const Vector3 target =
        pivot->WorldMatrix().Inverse()(widget->visualCollectPivotIn_->WorldPosition());
    co_yield TransformMoveUtility::MoveFromToLocal(pivot, {}, target,
                                                   widget->animateVisualCollectPivotCurve_,
                                                   widget->animateVisualCollectPivotDuration_);
    // Sets the exact goal, wherever the curve's last step left the pivot.
    pivot->position = target;
    widget->isAnimatedIn_ = true;
}

Routine AllRewardsWidgetWithNoAmount::AnimateCollectVisualsOut(
    Ref<AllRewardsWidgetWithNoAmount> widget) {
    const Ref<Node> pivot = widget->visualCollectPivot_;
    const Vector3 from = pivot->position;
    co_yield FiberHelper::Wait(widget->delayBeforeAnimatingOut_);
    co_yield TransformMoveUtility::MoveFromToLocal(pivot, from, {},
                                                   widget->animateVisualCollectPivotCurve_,
                                                   widget->animateVisualCollectPivotDuration_);
    // Zero is the resting place, and the next slide in starts from there.
    pivot->position = {};
    widget->isAnimatedIn_ = false;
}

// ---------------------------------------------------------------- impacts
static Routine Pulse(Ref<Node> node, Curve curve, float duration) {
    // The size is remembered and put back, so that a curve that doesn't end at its starting value
    // can't change the node for good. The node may be destroyed during the animation, hence the
    // check afterwards.
    const Vector3 size = node->scale;
    co_yield FiberAnimation::LocalScaleAnimation(node, std::move(curve), duration);
    if (node) node->scale = size;
}

void AllRewardsWidgetWithNoAmount::TriggerImpactEffect() {
    // An impact during a pulse is dropped. A second pulse would take the scale of that moment for
    // the normal size and restore the wrong one.
    if (animateImpactFiber_.IsTerminated())
        animateImpactFiber_.Start(
            Pulse(visualCollectPivot_, impactScaleCurve_, impactScaleDuration_));
}

// ---------------------------------------------------------------- tokens
void RewardsWidgetForAttemptEocTokens::Members(MemberList& m) {
    // There is nothing more to set up: the accepted id is fixed in SupportsId, and this widget
    // neither slides nor pulses.
    m("collectPosition", collectPosition_);
}
