#include "TaskRewardView.h"

#include "engine/motion/clip_player.h"
#include "engine/node/rectangle.h"
#include "foundation/fibers/fiber_animation.h"
#include "foundation/fibers/fiber_helper.h"
#include "rewards/core/RewardPackageWidget.h"

void TaskRewardView::Members(MemberList& m) {
    m("packageWidget", packageWidget_);
    m("rewardAnimation", rewardAnimation_);
    m("movementCurve", movementCurve_);
    m("targetFrame", targetFrame_);
    m("rewardAnchor", rewardAnchor_);
    m("backgroundAnimation", backgroundAnimation_);
}

void TaskRewardView::Actions(ActionList& a) {
    a("InvokeClaimClicked", [this] { ClaimClicked.Raise(); });
}

Routine TaskRewardView::AnimateReward() {
    std::vector<Routine> both;
    both.push_back(AnimateAnimation());
    both.push_back(AnimateRewardAnchor());
    return FiberHelper::RunParallel(std::move(both));
}

Routine TaskRewardView::AnimateAnimation() {
    const Ref<ClipPlayer> player = rewardAnimation_;
    player->Play("Fly");
    while (player && player->IsPlaying()) co_yield NextStep;
}

// Reads the frame's position in every step, because it may move. The curve may overshoot.
Routine TaskRewardView::AnimateRewardAnchor() {
    const Vector3 startPos = rewardAnchor_->WorldPosition();
    const Vector2 startSize = rewardAnchor_->GetRectangle().Size();
    return FiberAnimation::Animate(
        0, movementCurve_,
        [anchor = rewardAnchor_, frame = targetFrame_, startPos, startSize](float part) {
            if (!anchor || !frame) return;
            anchor->SetWorldPosition(LerpNoClamp(startPos, frame->WorldPosition(), part));
            const Vector2 size = frame->GetRectangle().Size();
            anchor->GetRectangle().SetSize(startSize + (size - startSize) * part);
        });
}

void TaskRewardView::StartBackgroundFadeOut() { backgroundAnimation_->Play("Out"); }
