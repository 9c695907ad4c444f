/*
 * Shows the state of the run on the side button and animates its changes. The factory makes a
 * button with a controller for each instance and shares one unlock flag among the controllers. A
 * controller listens to the run, the level results and the claims, and either sets the button at
 * once or plays an animation from the progress last set. Every animation is followed by a plain
 * update, so the button ends up showing the current state even if a sequence left something out.
 */
#include "LevelRushFeatureButton.h"

#include "LevelRushLives.h"
#include "engine/canvas/text.h"
#include "engine/motion/clip_player.h"
#include "foundation/fibers/fiber_helper.h"
#include "liveops/features/IFeatureEvents.h"
#include "ui/views/widgets/ProgressBars.h"

void LevelRushFeatureButton::Members(MemberList& m) {
    m("open", unlockedPivot_, "Shown when the button is unlocked");
    m("badge", badge_);
    m("badgeLabel", badgeLabel_);
    m("lives", lives_);
    m("ring", radialProgressBar_);
    m("lock", lock_, "Plays \"Wiggle\" and \"Break\"");
    m("lockBreaks", lockBreakSound_, "Sound of the breaking lock");
}

// ---------------------------------------------------------------- the lock
void LevelRushFeatureButton::SetLockVisible(bool isLocked) const {
    lock_->Owner().SetActive(isLocked);
    unlockedPivot_->SetActive(!isLocked);
}

void LevelRushFeatureButton::SetLocked() {
    SetLockVisible(true);
    // A count of 0 hides the badge.
    ShowUnclaimedCount(0);
}

void LevelRushFeatureButton::PlayLocked() const { lock_->Play("Wiggle"); }

// Takes its own reference, because the button can disappear while the clip plays. The wait also
// ends if the lock stops running, so the caller isn't held up forever.
static Routine BreakLock(Ref<ClipPlayer> lock) {
    lock->Play("Break");
    while (lock && lock->Running() && lock->IsPlaying()) co_yield NextStep;
}

Routine LevelRushFeatureButton::PlayUnlockAnimation() const {
    // The empty routine tells the factory that there is nothing to wait for.
    if (!lock_->Running()) return {};
    lockBreakSound_.Run(Owner());
    return BreakLock(lock_);
}

// ---------------------------------------------------------------- showing the progress
void LevelRushFeatureButton::ShowUnclaimedCount(int count) const {
    badge_->SetActive(count > 0);
    badgeLabel_->Set(std::to_string(count));
}

// The ring is full once all streets are done.
static float RingFraction(const ViewProgress& progress) {
    // Avoids dividing by zero when no successes are required. Otherwise 2 of 5 gives 0.4; without
    // the casts it would give 0.
    return progress.successesRequiredThisTier < 1
               ? 1
               : float(progress.successThisTier) / float(progress.successesRequiredThisTier);
}

void LevelRushFeatureButton::SetProgress(const ViewProgress& progress, int unclaimed) {
    SetLockVisible(false);
    lives_->SetLives(progress.attemptsRemaining);
    radialProgressBar_->SetFill(RingFraction(progress));
    ShowUnclaimedCount(unclaimed);
    // The starting point of the next AnimateProgress, which doesn't store anything itself.
    previousProgress_ = progress;
}

Routine LevelRushFeatureButton::AnimateProgress(const ViewProgress& progress, int unclaimed) {
    SetLockVisible(false);
    return PlayAnimationSequence(*this, previousProgress_, progress, unclaimed);
}

// Takes both states by value, as the stored one may change while a sequence plays. The first
// matching case wins, so the order matters: a reset usually raises the attempts again, and would
// pass for a plain gain if it weren't tested first. Going from 2 successes and 1 attempt to 0
// successes and 3 attempts in the same tier is a reset.
Routine LevelRushFeatureButton::PlayAnimationSequence(Self self, ViewProgress from, ViewProgress to,
                                                      int unclaimed) {
    if (to.successThisTier < from.successThisTier && to.currentTierIndex == from.currentTierIndex)
        return TierResetSequence(self, to);
    if (to.attemptsRemaining < from.attemptsRemaining)
        return self->lives_->AnimateLives(to.attemptsRemaining);
    if (from.currentTierIndex < to.currentTierIndex)
        return TierCompletedSequence(self, to, unclaimed);
    return FiberHelper::RunParallel(
        {self->AnimateProgressBar(to),
         GainLives(self, from.attemptsRemaining, to.attemptsRemaining)});
}

Routine LevelRushFeatureButton::AnimateProgressBar(const ViewProgress& to) const {
    return radialProgressBar_->AnimateProgress(radialProgressBar_->CurrentFill(), RingFraction(to));
}

// Adds the lives one by one: from 2 to 4 it animates 3, then 4. Nothing plays if the number hasn't
// grown, and it stops if the button is gone.
Routine LevelRushFeatureButton::GainLives(Self self, int from, int to) {
    for (int amount = from + 1; amount <= to && self; ++amount)
        co_yield self->lives_->AnimateLives(amount);
}

// Empties the lives while the ring runs back, and then refills them, so that the loss is seen
// before the new attempts.
Routine LevelRushFeatureButton::TierResetSequence(Self self, ViewProgress to) {
    co_yield FiberHelper::RunParallel(
        {self->AnimateProgressBar(to), self->lives_->AnimateLives(0)});
    if (self) co_yield self->lives_->AnimateLives(to.attemptsRemaining);
}

Routine LevelRushFeatureButton::TierCompletedSequence(Self self, ViewProgress to, int unclaimed) {
    const Ref<RadialProgressBar> ring = self->radialProgressBar_;
    // Fills up first. Going straight to the new tier, at 0 of 4 for instance, would run the ring
    // backwards.
    co_yield ring->AnimateProgress(ring->CurrentFill(), 1);
    if (!self) co_return;
    self->ShowUnclaimedCount(unclaimed);
    // Jumps to the new tier without animation; after the last tier the ring stays full.
    ring->SetFill(RingFraction(to));
    if (self->lives_->NumberOfLives() != to.attemptsRemaining)
        co_yield self->lives_->AnimateLives(to.attemptsRemaining);
}

// ---------------------------------------------------------------- the controller of a button
LevelRushFeatureButtonController::LevelRushFeatureButtonController(
    LevelRushFeatureButton& button, const LevelRushButtonServices& services,
    const bool& waitingToUnlock, const Event<>& opens)
    : services_(services), waitingToUnlock_(waitingToUnlock), button_(button) {
    UpdateStates();
    // Marks that a result still has to be animated. The flag is never cleared here, and it keeps a
    // feature sync from showing the result too early.
    const auto queueUpdate = [this] { waitingToUpdate_ |= services_.activator.IsActive(); };
    connections_.push_back(
        services_.activator.FeatureActivated.Connect([this](auto&) { UpdateStates(); }));
    connections_.push_back(
        services_.activator.FeatureDeactivated.Connect([this](auto&) { UpdateStates(); }));
    // The features may also be synced between a level and the animation of its result, which must
    // still be played.
    connections_.push_back(services_.features.OnFeaturesSynced.Connect([this] {
        if (!waitingToUpdate_) UpdateStates();
    }));
    connections_.push_back(services_.levelResult.LevelFailed.Connect(queueUpdate));
    connections_.push_back(services_.levelResult.LevelSucceeded.Connect(queueUpdate));
    connections_.push_back(services_.rewards.TierClaimed.Connect([this](int) { UpdateStates(); }));
    // The event belongs to the factory and is held by reference, so it must outlive this
    // controller.
    connections_.push_back(button.OnPress.Connect([this, &opens] {
        if (services_.activator.IsActive())
            opens.Raise();
        else
            button_->PlayLocked();
    }));
}

float LevelRushFeatureButtonController::GetVerticalPosition() const {
    return button_ ? button_->Owner().WorldPosition().y : 0;
}

void LevelRushFeatureButtonController::UpdateStates() {
    if (!button_) return;
    // While an unlock is pending the lock stays on, although the run is already active; otherwise
    // it would vanish before it could break.
    if (waitingToUnlock_ ||
        (!services_.activator.IsActive() && services_.previewQuery.CanShowPreview()))
        return button_->SetLocked();
    // With neither a run nor a preview there is nothing to show, and the button keeps its last
    // look.
    if (!services_.activator.IsActive()) return;
    button_->SetProgress(ViewProgress(services_.progression),
                         services_.rewards.GetUnclaimedCount());
    waitingToUpdate_ = false;
}

// Finally shows the changes that weren't animated, such as a present that was won before a loss.
Routine LevelRushFeatureButtonController::FinishUpdate() {
    while (!updateFiber_.IsTerminated()) co_yield NextStep;
    // Cleared here too, because UpdateStates can return before it reaches its own reset.
    waitingToUpdate_ = false;
    UpdateStates();
}

Routine LevelRushFeatureButtonController::PlayAnimations() {
    if (!button_) return {};
    // The animation runs in its own fiber and the returned routine just waits for it, so
    // StopAnimations can end it separately.
    updateFiber_.Start(button_->AnimateProgress(ViewProgress(services_.progression),
                                                services_.rewards.GetUnclaimedCount()));
    return FinishUpdate();
}

// The animation has to end first, or it would go on changing the button after the final state is
// set.
void LevelRushFeatureButtonController::StopAnimations() {
    updateFiber_.Terminate();
    UpdateStates();
}

Routine LevelRushFeatureButtonController::PlayUnlockAnimation() const {
    return button_ ? button_->PlayUnlockAnimation() : Routine();
}

// ---------------------------------------------------------------- the factory
LevelRushFeatureSideButtonFactory::LevelRushFeatureSideButtonFactory(
    const LevelRushButtonServices& services)
    : services_(services), willActivate_(services.activator.FeatureWillActivate.Connect([this] {
          // Asked before the run starts, to remember whether the buttons were showing the lock.
          // The updates on activation then leave it on until PlayUnlockAnimations is done.
          waitingToUnlock_ = services_.previewQuery.CanShowPreview();
      })) {}

bool LevelRushFeatureSideButtonFactory::CanBeShown() const {
    return services_.assets.AreAssetsAvailable() &&
           (services_.activator.IsActive() || services_.previewQuery.CanShowPreview());
}

FeatureSideButtonInstance* LevelRushFeatureSideButtonFactory::CreateInstance(Node& parent) {
    LevelRushFeatureButton& button =
        services_.assets.GetAssetModel().CreateLevelRushFeatureButton(parent);
    button.Owner().name = Id();
    // Handlers and the animator registry refer to a controller by its address, which stays the
    // same when the vector grows because only the pointers move.
    controllers_.push_back(std::make_unique<LevelRushFeatureButtonController>(
        button, services_, waitingToUnlock_, Pressed));
    services_.animators.Register(*controllers_.back());
    return &button;
}

void LevelRushFeatureSideButtonFactory::DestroyInstance(FeatureSideButtonInstance& instance) {
    std::erase_if(controllers_, [&](const auto& controller) {
        if (controller->Button().Target() != &instance) return false;
        // Must happen before the controller is erased, or the registry would keep a reference to a
        // destroyed object.
        services_.animators.Unregister(*controller);
        return true;
    });
    instance.Owner().Destroy();
}

Routine LevelRushFeatureSideButtonFactory::PlayUnlockAnimations() {
    // Set up before the animations begin. The flag is reset before the updates, since UpdateStates
    // would otherwise lock the buttons again.
    co_yield OnExit([this] {
        waitingToUnlock_ = false;
        for (const auto& controller : controllers_) controller->UpdateStates();
    });
    std::vector<Routine> locks;
    // Buttons that are gone or whose lock isn't running give an empty routine and are left out;
    // the others break their locks together.
    for (const auto& controller : controllers_)
        if (Routine lock = controller->PlayUnlockAnimation()) locks.push_back(std::move(lock));
    if (!locks.empty()) co_yield FiberHelper::RunParallel(std::move(locks));
}
