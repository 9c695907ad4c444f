// A row in the list of an event's steps. The lock of a future step swings when the list is scrolled
// quickly, and then comes to rest.
#pragma once
#include "engine/canvas/text.h"
#include "foundation/values/curve.h"

class AnimatedScrollRect;
class RewardPackageWidget;
struct CollectEventStep;

class CollectionsEventsRewardItem : public Component {
public:
    void Members(MemberList& m) override;
    void OnUpdate() override;

    // Indices of steps: this row's, the first one that isn't filled yet, and the last one.
    struct Place {
        int current = 0, unlocked = 0, highest = 0;
    };
    void Initialize(const CollectEventStep& step, Place place, const AnimatedScrollRect& list);

private:
    void SwingLock();

    Ref<Node> backgroundEffect_, regularBackground_, grandPrizeBackground_;
    Ref<Node> doneBadge_, openBadge_;
    Ref<Text> doneNumber_, openNumber_;
    Ref<Node> pulse_;  // makes the badge pulse; only active in the current step
    Ref<RewardPackageWidget> reward_;
    Ref<Node> rewardContainer_, checkmark_, lock_, line_;
    bool enableLockAnimation_ = true;
    Curve lockAnimation_;
    float lockAnimationAngle_ = 17;
    float lockMaxMomentum_ = 0.7f, lockMomentumDecrease_ = 0.003f, lockMomentumCutoff_ = 0.01f;

    const AnimatedScrollRect* list_ = nullptr;  // null if the lock can't swing
    float lastVelocity_ = 0, animationProgress_ = 0, momentum_ = 0;
};
