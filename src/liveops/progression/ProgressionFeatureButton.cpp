#include "ProgressionFeatureButton.h"

#include "ProgressionFeatureActivator.h"
#include "foundation/records/marks.h"
#include "foundation/text/format.h"
#include "ui/languages/L.h"

#include <stdexcept>

void ProgressionFeatureButton::Members(MemberList& m) {
    m("previewStateRoot", previewStateRoot_, "Visible while the feature is locked");
    m("normalStateRoot", normalStateRoot_, "Visible when the feature is open");
    m("previewUnlockText", previewUnlockText_);
    m("previewUnlockTextString", previewUnlockTextString_, Mark::SourceText);
    m("lock", lock_, "Plays \"Open\"");
    m("lockOpens", lockOpens_, "Called when the lock opens");
}

void ProgressionFeatureButton::Actions(ActionList& a) {
    a("InvokeButtonPressed", [this] { ButtonPressed.Raise(); });
}

void ProgressionFeatureButton::SetPreviewState(bool isPreviewButton, int unlockAtLevel) const {
    if (isPreviewButton && previewUnlockText_)
        previewUnlockText_->Set(Format(L::Get(previewUnlockTextString_), unlockAtLevel));
    if (previewStateRoot_) previewStateRoot_->SetActive(isPreviewButton);
    if (normalStateRoot_) normalStateRoot_->SetActive(!isPreviewButton);
}

static Routine PlayOpening(Ref<const ProgressionFeatureButton> button, Ref<ClipPlayer> lock) {
    co_yield OnExit([button] {
        if (button) button->SetPreviewState(false, 0);
    });
    lock->Play("Open");
    while (lock && lock->IsPlaying()) co_yield NextStep;
}

Routine ProgressionFeatureButton::Open() const {
    if (!lock_) return SetPreviewState(false, 0), Routine();
    lockOpens_.Run(Owner());
    return PlayOpening(*this, lock_);
}

// ---------------------------------------------------------------- locked or open
// If the feature begins while it has no button, there is no lock to open later.
void ProgressionFeatureButtonController::Init(IProgressionFeatureActivator& activator) {
    activator_ = &activator;
    activated_ = activator.FeatureActivated.Connect([this](const auto&) {
        if (!button_) inPreviewState_ = false;
    });
}

// After the unlock level, the lock stays until a run begins. Otherwise, the player wouldn't see it
// open.
bool ProgressionFeatureButtonController::IsLocked() const {
    return activator_->ShouldPreview() || !activator_->IsActive();
}

// If the player has seen the lock, a new button shows it as well, so that it can still open.
void ProgressionFeatureButtonController::ButtonCreated(ProgressionFeatureButton& button) {
    if (button_)
        throw std::logic_error(
            "ProgressionFeatureButtonController only supports one instance at a time");
    button_ = button;
    inPreviewState_ = inPreviewState_ || IsLocked();
    button.SetPreviewState(inPreviewState_, activator_->UnlockLevel());
    OnButtonInstanceCreated();
    pressed_ = button.ButtonPressed.Connect([this] {
        if (!IsLocked()) ButtonPressed.Raise();
    });
}

float ProgressionFeatureButtonController::GetVerticalPosition() const {
    return button_ ? button_->Owner().WorldPosition().y : 0;
}

Routine ProgressionFeatureButtonController::PlayAnimations() {
    const bool opens = inPreviewState_ && !IsLocked();
    if (!opens) co_return UpdateButton();
    inPreviewState_ = false;
    co_yield button_->Open();
}

// If the animation hasn't played by now, shows or hides the lock without it.
void ProgressionFeatureButtonController::StopAnimations() {
    if (button_ && HasAnimationsToPlay()) UpdateButton();
}

void ProgressionFeatureButtonController::UpdateButton() {
    inPreviewState_ = IsLocked();
    button_->SetPreviewState(inPreviewState_, activator_->UnlockLevel());
}

// ---------------------------------------------------------------- the side button
ProgressionFeatureSideButtonFactory::ProgressionFeatureSideButtonFactory(
    std::string featureId, IProgressionFeatureAssets& assets,
    IProgressionFeatureActivator& activator, ProgressionFeatureButtonController& controller,
    IFeatureSideButtonAnimatorRegistry& animators)
    : featureId_(std::move(featureId)),
      assets_(assets),
      activator_(activator),
      controller_(controller),
      animators_(animators) {}

// A lock is only shown while a run can begin. Otherwise, nothing would open at the unlock level.
bool ProgressionFeatureSideButtonFactory::CanBeShown() const {
    if (!assets_.AreAssetsAvailable()) return false;
    return activator_.IsActive() ||
           (activator_.IsEnabled() && activator_.ShouldPreview() && activator_.HasNextRun()) ||
           (controller_.ShowsLock() && activator_.ShouldActivate());
}

FeatureSideButtonInstance* ProgressionFeatureSideButtonFactory::CreateInstance(Node& parent) {
    ProgressionFeatureButton& button = assets_.CreateFeatureButton(parent);
    button.Owner().name = featureId_;  // scripts find it by this name
    buttonAssetPath_ = assets_.GetFeatureButtonPath();
    controller_.ButtonCreated(button);
    animators_.Register(controller_);
    return &button;
}

void ProgressionFeatureSideButtonFactory::DestroyInstance(FeatureSideButtonInstance& instance) {
    animators_.Unregister(controller_);
    controller_.ButtonDestroyed();
    instance.Owner().Destroy();
}
