#include "MainProgressionMinigamePlayButtonAnimator.h"

#include "engine/motion/clip_player.h"
#include "foundation/fibers/fiber_helper.h"
#include "foundation/records/members.h"
#include "level/next/IMainProgressionModel.h"

void MainProgressionMinigamePlayButtonAnimator::Members(MemberList& m) {
    m("playButton", playButton_);
    m("skeletonGraphic", skeletonGraphic_);
    m("idleAnimation", idleAnimation_);
    m("spawnAnimation", spawnAnimation_);
    m("mainButtonAnimation", mainButtonAnimation_);
    m("leavingAnimation", leavingAnimation_, "Animation that hides the ordinary button first");
    m("delayBeforeMingameButtonPlays", delayBeforeMinigameButtonPlays_, "Seconds");
}

void MainProgressionMinigamePlayButtonAnimator::Actions(ActionList& a) {
    a("InvokeFocused", [this] {
        isFocused_ = true;
        Focused.Raise(*this);
    });
    a("InvokeUnfocused", [this] { isFocused_ = false; });
}

// The minigame may become ready when the player is already on the main screen.
void MainProgressionMinigamePlayButtonAnimator::OnCreated() {
    shown_ = playButton_->Shown.Connect([this] {
        if (isFocused_) Focused.Raise(*this);
    });
    ComponentLifecycleBroadcaster::OnCreated();
}

void MainProgressionMinigamePlayButtonAnimator::PlayIdle() {
    animationFiber_.Terminate();
    skeletonGraphic_->Play(idleAnimation_);
}

void MainProgressionMinigamePlayButtonAnimator::PlaySpawn() { animationFiber_.Start(Spawn()); }

Routine MainProgressionMinigamePlayButtonAnimator::Spawn() {
    if (mainButtonAnimation_) {
        mainButtonAnimation_->Play(leavingAnimation_);
        co_yield FiberHelper::Wait(delayBeforeMinigameButtonPlays_);
    }
    skeletonGraphic_->Play(spawnAnimation_);
    while (skeletonGraphic_->IsPlaying()) co_yield NextStep;
    skeletonGraphic_->Play(idleAnimation_);
}

void MainProgressionMinigamePlayButtonAnimatorController::InitializeComponent(
    MainProgressionMinigamePlayButtonAnimator& animator) {
    focused_[&animator] =
        animator.Focused.Connect([this](auto& focused) { ComponentOnFocused(focused); });
}

void MainProgressionMinigamePlayButtonAnimatorController::ComponentOnFocused(
    IMainProgressionMinigamePlayButtonAnimator& animator) {
    if (!animator.PlayButton().IsActive()) return;
    const int progress = mainProgression_.GetProgress();
    if (std::exchange(lastShownMainProgress_, progress) == progress)
        animator.PlayIdle();
    else
        animator.PlaySpawn();
}
