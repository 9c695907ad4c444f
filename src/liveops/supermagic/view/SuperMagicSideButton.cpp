#include "SuperMagicSideButton.h"

#include "engine/assets/asset_loader.h"
#include "foundation/fibers/fiber_helper.h"
#include "foundation/text/format.h"
#include "liveops/entrypoints/FeatureButtonAnimators.h"
#include "ui/views/widgets/ProgressBars.h"

void SuperMagicFeatureButton::Members(MemberList& m) {
    ProgressionFeatureButton::Members(m);
    m("radialProgressBar", radialProgressBar_);
    m("icon", icon_);
    m("progressText", progressText_);
    m("bounce", bounce_, "Plays when the ring has grown");
    m("chains", chains_, "Plays \"Wiggle\" when pressed while locked");
    m("idleAnimation", idleAnimationName_);
    m("cycleAnimation", cycleAnimationName_, "Plays when the ring is full");
    m("doubleMagicSkin", doubleMagicSkin_);
}

void SuperMagicFeatureButton::Show(const ISuperMagic& superMagic) {
    radialProgressBar_->SetFill(superMagic.Progress());
    ShowCount(superMagic);
    ShowIcon(superMagic.IsSuperMagicAvailable());
}

void SuperMagicFeatureButton::ShowCount(const ISuperMagic& superMagic) const {
    progressText_->Set(
        Format("{0}/{1}", superMagic.AmountOfLevelsBeaten(), superMagic.AmountOfLevelsToBeat()));
}

// ---------------------------------------------------------------- the icon
// The icon only whirls for a moment, because constant movement would distract the player.
void SuperMagicFeatureButton::ShowIcon(bool isHeld) {
    icon_->SetSkin(doubleMagicSkin_);
    icon_->ResetPose();
    icon_->Play(0, isHeld ? cycleAnimationName_ : idleAnimationName_, Loop::Yes);
    if (isHeld)
        returningToIdle_.Start(ReturnToIdle(*this));
    else
        returningToIdle_.Terminate();
}

Routine SuperMagicFeatureButton::ReturnToIdle(Ref<SuperMagicFeatureButton> button) {
    co_yield FiberHelper::Wait(2);
    if (!button) co_return;
    button->icon_->ResetPose();
    button->icon_->Play(0, button->idleAnimationName_, Loop::Yes);
}

void SuperMagicFeatureButton::WiggleChains() const { chains_->Play("Wiggle"); }

// ---------------------------------------------------------------- progress
Routine SuperMagicFeatureButton::AnimateProgress(const ISuperMagic& superMagic) {
    return Animate(*this, &superMagic);
}

Routine SuperMagicFeatureButton::Animate(Ref<SuperMagicFeatureButton> button,
                                         const ISuperMagic* superMagic) {
    const Ref<RadialProgressBar> ring = button->radialProgressBar_;
    co_yield ring->AnimateProgress(ring->CurrentFill(), superMagic->Progress());
    if (!button) co_return;
    button->Show(*superMagic);
    button->bounce_->Animate();
}

// ---------------------------------------------------------------- the side button
SuperMagicSideButton::SuperMagicSideButton(ISuperMagic& superMagic,
                                           const ISuperMagicPreviewQuery& preview,
                                           IFeatureSideButtonAnimatorRegistry& animators)
    : superMagic_(superMagic),
      preview_(preview),
      animators_(animators),
      progressChanged_(superMagic.ProgressChanged.Connect(
          [this] { hasAnimationsToPlay_ = superMagic_.IsFeatureAvailable(); })),
      lost_(superMagic.SuperMagicLost.Connect(
          [this] { hasAnimationsToPlay_ = superMagic_.IsFeatureAvailable(); })) {}

FeatureSideButtonInstance* SuperMagicSideButton::CreateInstance(Node& parent) {
    auto& button = Assets::Create<SuperMagicFeatureButton>(path, parent);
    wasAvailable_ = superMagic_.IsFeatureAvailable();
    button.SetPreviewState(!wasAvailable_, superMagic_.UnlocksAtLevel());
    button.Show(superMagic_);
    button_ = button;
    pressed_ = button.ButtonPressed.Connect([this] { OnPressed(); });
    animators_.Register(*this);
    return &button;
}

void SuperMagicSideButton::DestroyInstance(FeatureSideButtonInstance& instance) {
    animators_.Unregister(*this);
    button_ = {};
    instance.Owner().Destroy();
}

void SuperMagicSideButton::OnPressed() {
    if (superMagic_.IsFeatureAvailable())
        Pressed.Raise();
    else
        button_->WiggleChains();
}

Routine SuperMagicSideButton::BreakChains() {
    if (!button_) return {};
    button_->SetPreviewState(true, superMagic_.UnlocksAtLevel());
    button_->Show(superMagic_);
    return button_->Open();
}

Routine SuperMagicSideButton::PlayAnimations() {
    hasAnimationsToPlay_ = false;
    return button_ ? button_->AnimateProgress(superMagic_) : Routine();
}

void SuperMagicSideButton::StopAnimations() {
    hasAnimationsToPlay_ = false;
    if (button_) button_->Show(superMagic_);
}
