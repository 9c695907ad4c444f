#include "CollectionsEventsRewardItem.h"

#include "foundation/records/members.h"
#include "liveops/events/CollectionEventsConfig.h"
#include "rewards/core/RewardPackageWidget.h"
#include "ui/views/widgets/motion/AnimatedScrollRect.h"

#include <algorithm>
#include <cmath>

void CollectionsEventsRewardItem::Members(MemberList& m) {
    m("backgroundEffect", backgroundEffect_);
    m("regularBackground", regularBackground_);
    m("grandPrizeBackground", grandPrizeBackground_);
    m("doneBadge", doneBadge_);
    m("doneNumber", doneNumber_);
    m("openBadge", openBadge_);
    m("openNumber", openNumber_);
    m("pulse", pulse_);
    m("reward", reward_);
    m("rewardContainer", rewardContainer_);
    m("checkmark", checkmark_);
    m("lock", lock_);
    m("line", line_);
    m("enableLockAnimation", enableLockAnimation_, "If off, the lock doesn't move");
    m("lockAnimation", lockAnimation_, "From one side (0) to the other (1); it repeats");
    m("lockAnimationAngle", lockAnimationAngle_);
    m("lockMaxMomentum", lockMaxMomentum_);
    m("lockMomentumDecrease", lockMomentumDecrease_);
    m("lockMomentumCutoff", lockMomentumCutoff_);
}

void CollectionsEventsRewardItem::Initialize(const CollectEventStep& step, Place place,
                                             const AnimatedScrollRect& list) {
    const bool isDone = place.current < place.unlocked, isPresent = place.current == place.unlocked,
               isLast = place.current == place.highest;
    backgroundEffect_->SetActive(isPresent || isLast);
    regularBackground_->SetActive(!isLast);
    grandPrizeBackground_->SetActive(isLast);
    doneBadge_->SetActive(isDone);
    openBadge_->SetActive(!isDone);
    (isDone ? doneNumber_ : openNumber_)->Set(std::to_string(place.current + 1));
    pulse_->SetActive(isPresent);
    rewardContainer_->SetActive(!isDone);
    reward_->SetPackage(step.Rewards);
    checkmark_->SetActive(isDone);
    lock_->SetActive(!isDone && !isPresent);
    line_->SetActive(place.current > 0);
    if (!lock_->ActiveSelf() || !enableLockAnimation_) return;
    list_ = &list;
    SwingLock();
}

// Each change of the list's speed gives the lock a push. It stops at the point where a swing
// begins.
void CollectionsEventsRewardItem::OnUpdate() {
    if (!list_) return;
    constexpr float pushOfVelocity = 0.0001f;
    const float velocity = list_->IsDragging ? 0 : std::abs(list_->Velocity().y) * pushOfVelocity;
    momentum_ = std::clamp(momentum_ + std::abs(velocity - lastVelocity_) - lockMomentumDecrease_,
                           0.0f, lockMaxMomentum_);
    lastVelocity_ = velocity;
    const float rest = std::nearbyint(animationProgress_);
    if (momentum_ > lockMomentumCutoff_)
        animationProgress_ += momentum_;
    else if (animationProgress_ != rest)
        animationProgress_ = std::clamp(rest, animationProgress_ - lockMomentumCutoff_,
                                        animationProgress_ + lockMomentumCutoff_);
    else
        return;
    SwingLock();
}

void CollectionsEventsRewardItem::SwingLock() {
    const float part = animationProgress_ - std::floor(animationProgress_);
    const float side = std::clamp(lockAnimation_(part), 0.0f, 1.0f);
    lock_->rotation = Quaternion::FromAngles({0, 0, lockAnimationAngle_ * (1 - 2 * side)});
}
