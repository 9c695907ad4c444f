#include "LevelRushFeatureButton.h"

#include "LevelRushLives.h"
#include "engine/canvas/text.h"
#include "engine/motion/clip_player.h"
#include "foundation/fibers/fiber_helper.h"
#include "liveops/features/IFeatureEvents.h"
#include "ui/views/widgets/ProgressBars.h"

void LevelRushFeatureButton::Members(MemberList& m) {
    m("open", open_, "Shown when the button is unlocked");
    m("badge", badge_);
    m("badgeLabel", badgeLabel_);
    m("lives", lives_);
    m("ring", radialProgressBar_);
    m("lock", lock_, "Plays \"Wiggle\" and \"Break\"");
    m("lockBreaks", lockBreaks_, "Sound of the breaking lock");
}

// ---------------------------------------------------------------- the lock
void LevelRushFeatureButton::ShowLock(bool isLocked) const {
    lock_->Owner().SetActive(isLocked);
    open_->SetActive(!isLocked);
}

void LevelRushFeatureButton::SetLocked() {
    ShowLock(true);
    ShowUnclaimed(0);
}

void LevelRushFeatureButton::PlayLocked() const { lock_->Play("Wiggle"); }

static Routine BreakLock(Ref<ClipPlayer> lock) {
    lock->Play("Break");
    while (lock && lock->Running() && lock->IsPlaying()) co_yield NextStep;
}

Routine LevelRushFeatureButton::PlayUnlockAnimation() const {
    if (!lock_->Running()) return {};
    lockBreaks_.Run(Owner());
    return BreakLock(lock_);
}

// ---------------------------------------------------------------- showing the progress
void LevelRushFeatureButton::ShowUnclaimed(int count) const {
    badge_->SetActive(count > 0);
    badgeLabel_->Set(std::to_string(count));
}

// The ring is full once all streets are done.
static float RingOf(const ViewProgress& progress) {
    return progress.successesRequiredThisTier < 1
               ? 1
               : float(progress.successThisTier) / float(progress.successesRequiredThisTier);
}

void LevelRushFeatureButton::SetProgress(const ViewProgress& progress, int unclaimed) {
    ShowLock(false);
    lives_->SetLives(progress.attemptsRemaining);
    radialProgressBar_->SetFill(RingOf(progress));
    ShowUnclaimed(unclaimed);
    previousProgress_ = progress;
}

Routine LevelRushFeatureButton::AnimateProgress(const ViewProgress& progress, int unclaimed) {
    ShowLock(false);
    return PlayAnimationSequence(*this, previousProgress_, progress, unclaimed);
}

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
    return radialProgressBar_->AnimateProgress(radialProgressBar_->CurrentFill(), RingOf(to));
}

Routine LevelRushFeatureButton::GainLives(Self self, int from, int to) {
    for (int amount = from + 1; amount <= to && self; ++amount)
        co_yield self->lives_->AnimateLives(amount);
}

Routine LevelRushFeatureButton::TierResetSequence(Self self, ViewProgress to) {
    co_yield FiberHelper::RunParallel(
        {self->AnimateProgressBar(to), self->lives_->AnimateLives(0)});
    if (self) co_yield self->lives_->AnimateLives(to.attemptsRemaining);
}

Routine LevelRushFeatureButton::TierCompletedSequence(Self self, ViewProgress to, int unclaimed) {
    const Ref<RadialProgressBar> ring = self->radialProgressBar_;
    co_yield ring->AnimateProgress(ring->CurrentFill(), 1);
    if (!self) co_return;
    self->ShowUnclaimed(unclaimed);
    ring->SetFill(RingOf(to));
    if (self->lives_->NumberOfLives() != to.attemptsRemaining)
        co_yield self->lives_->AnimateLives(to.attemptsRemaining);
}

// ---------------------------------------------------------------- the controller of a button
LevelRushFeatureButtonController::LevelRushFeatureButtonController(
    LevelRushFeatureButton& button, const LevelRushButtonServices& services,
    const bool& waitingToUnlock, const Event<>& opens)
    : s_(services), waitingToUnlock_(waitingToUnlock), button_(button) {
    UpdateStates();
    const auto queueUpdate = [this] { waitingToUpdate_ |= s_.activator.IsActive(); };
    connections_.push_back(
        s_.activator.FeatureActivated.Connect([this](auto&) { UpdateStates(); }));
    connections_.push_back(
        s_.activator.FeatureDeactivated.Connect([this](auto&) { UpdateStates(); }));
    // The features may also be synced between a level and the animation of its result, which must
    // still be played.
    connections_.push_back(s_.features.OnFeaturesSynced.Connect([this] {
        if (!waitingToUpdate_) UpdateStates();
    }));
    connections_.push_back(s_.levelResult.LevelFailed.Connect(queueUpdate));
    connections_.push_back(s_.levelResult.LevelSucceeded.Connect(queueUpdate));
    connections_.push_back(s_.rewards.TierClaimed.Connect([this](int) { UpdateStates(); }));
    connections_.push_back(button.OnPress.Connect([this, &opens] {
        if (s_.activator.IsActive())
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
    if (waitingToUnlock_ || (!s_.activator.IsActive() && s_.previewQuery.CanShowPreview()))
        return button_->SetLocked();
    if (!s_.activator.IsActive()) return;
    button_->SetProgress(ViewProgress(s_.progression), s_.rewards.GetUnclaimedCount());
    waitingToUpdate_ = false;
}

// Finally shows the changes that weren't animated, such as a present that was won before a loss.
Routine LevelRushFeatureButtonController::FinishUpdate() {
    while (!updateFiber_.IsTerminated()) co_yield NextStep;
    waitingToUpdate_ = false;
    UpdateStates();
}

Routine LevelRushFeatureButtonController::PlayAnimations() {
    if (!button_) return {};
    updateFiber_.Start(
        button_->AnimateProgress(ViewProgress(s_.progression), s_.rewards.GetUnclaimedCount()));
    return FinishUpdate();
}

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
    : s_(services), willActivate_(services.activator.FeatureWillActivate.Connect([this] {
          waitingToUnlock_ = s_.previewQuery.CanShowPreview();
      })) {}

bool LevelRushFeatureSideButtonFactory::CanBeShown() const {
    return s_.assets.AreAssetsAvailable() &&
           (s_.activator.IsActive() || s_.previewQuery.CanShowPreview());
}

FeatureSideButtonInstance* LevelRushFeatureSideButtonFactory::CreateInstance(Node& parent) {
    LevelRushFeatureButton& button = s_.assets.GetAssetModel().CreateLevelRushFeatureButton(parent);
    button.Owner().name = Id();
    controllers_.push_back(
        std::make_unique<LevelRushFeatureButtonController>(button, s_, waitingToUnlock_, Pressed));
    s_.animators.Register(*controllers_.back());
    return &button;
}

void LevelRushFeatureSideButtonFactory::DestroyInstance(FeatureSideButtonInstance& instance) {
    std::erase_if(controllers_, [&](const auto& controller) {
        if (controller->Button().Target() != &instance) return false;
        s_.animators.Unregister(*controller);
        return true;
    });
    instance.Owner().Destroy();
}

Routine LevelRushFeatureSideButtonFactory::PlayUnlockAnimations() {
    co_yield OnExit([this] {
        waitingToUnlock_ = false;
        for (const auto& controller : controllers_) controller->UpdateStates();
    });
    std::vector<Routine> locks;
    for (const auto& controller : controllers_)
        if (Routine lock = controller->PlayUnlockAnimation()) locks.push_back(std::move(lock));
    if (!locks.empty()) co_yield FiberHelper::RunParallel(std::move(locks));
}
