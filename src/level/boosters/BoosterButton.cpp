/*
 * Shows one booster as a button with locked, deactive, active and selected looks, and raises
 * OnClick with the booster's id. Setup has to come before Update, which reads the booster. Update
 * refreshes the amounts on each call, but passes the state to UpdateState, which starts animations
 * only if the state has changed. The active look fades in over the deactive one, and the selected
 * look moves to another parent node while it is shown.
 */
#include "BoosterButton.h"

#include "engine/canvas/text.h"
#include "engine/draw/picture.h"
#include "engine/motion/transform_animation.h"
#include "foundation/text/format.h"
#include "level/start/IBoosterModel.h"
#include "ui/languages/L.h"
#include "ui/views/masks/TutorialHighlightElement.h"

void BoosterAmountLabel::Members(MemberList& m) {
    m("plusSign", plusSign);
    m("amountPivot", amountPivot);
    m("amountLabel", amountLabel);
}

void BoosterAmountLabel::Show(int amount, bool isFree) const {
    // With amount 0 the plus sign shows, with 3 the amount does, and a free booster shows neither.
    plusSign->SetActive(amount < 1 && !isFree);
    amountPivot->SetActive(amount > 0 && !isFree);
    amountLabel->Set(std::to_string(amount));
}

// ---------------------------------------------------------------- the active state
void ActiveStateBoosterButton::Members(MemberList& m) {
    m("group", group_);
    amount_.Members(m);
    m("fadeAnimationCurve", fadeAnimationCurve_);
    m("fadeInDuration", fadeInDuration_);
}

// The deactive look stays visible beneath until the fade is complete, so that the button never
// looks half empty.
Routine ActiveStateBoosterButton::FadeIn(Routine fade, Ref<Node> deactive) {
    co_yield std::move(fade);
    if (deactive) deactive->SetActive(false);
}

void ActiveStateBoosterButton::Show(Node& deactive) {
    // Already shown or still fading in: starting again would make the button flash.
    if (Owner().ActiveSelf()) return;
    Owner().SetActive(true);
    group_->alpha = 0;
    fiber_.Start(FadeIn(FiberAnimation::Animate(fadeInDuration_, fadeAnimationCurve_,
                                                [group = group_](float alpha) {
                                                    // The animation holds its own Ref to the group,
                                                    // which can be gone before the fade ends.
                                                    if (group) group->alpha = alpha;
                                                }),
                        deactive));
}

void ActiveStateBoosterButton::Hide() {
    // Must stop the fade, or FadeIn would later switch off the deactive look that UpdateState has
    // just switched on.
    fiber_.Terminate();
    Owner().SetActive(false);
}

// ---------------------------------------------------------------- the selected state
void SelectedStateBoosterButton::Members(MemberList& m) {
    m("animationCurve", animationCurve_);
    m("particles", particles_);
    m("initialScale", initialScale_);
}

void SelectedStateBoosterButton::Show(Node& parent) {
    // isActive_ changes before Animate runs, because Animate and Scale read it. A repeated Show
    // does nothing.
    if (std::exchange(isActive_, true)) return;
    Owner().SetActive(true);
    Animate(parent, initialScale_, {1, 1, 1}, 0.2f);
}

void SelectedStateBoosterButton::Hide(Node& parent) {
    if (!std::exchange(isActive_, false)) return;
    Animate(parent, {1, 1, 1}, initialScale_, 0.1f);
}

void SelectedStateBoosterButton::Animate(Node& parent, Vector3 from, Vector3 to, float duration) {
    // Keeping the world transform lets the icon change parents without a jump. Show moves it to
    // the pivot, and Hide moves it back to the button.
    Owner().SetParent(parent, KeepWorldTransform::Yes);
    for (const Ref<Node>& particles : particles_) particles->SetActive(isActive_);
    fiber_.Start(Scale(*this, from, to, duration));
}

Routine SelectedStateBoosterButton::Scale(Ref<SelectedStateBoosterButton> button, Vector3 from,
                                          Vector3 to, float duration) {
    co_yield FiberAnimation::ScaleTransform(button->Owner(), from, to, button->animationCurve_,
                                            duration);
    // Reads isActive_ after the animation: a hidden icon is switched off only when it has finished
    // shrinking, and a shown one stays on. The button may have been destroyed in the meantime.
    if (button) button->Owner().SetActive(button->isActive_);
}

// ---------------------------------------------------------------- the button
void BoosterButton::Members(MemberList& m) {
    m("activeIcon", activeIcon_);
    m("deactiveIcon", deactiveIcon_);
    m("selectedIcon", selectedIcon_);
    m("freePivot", freePivot_);
    m("lockedPivot", lockedPivot_);
    m("unlockLabel", unlockLabel_);
    m("deactiveStateBoosterButton", deactiveState_);
    m("activeStateBoosterButton", activeState_);
    m("selectedStateBoosterButton", selectedState_);
    m("tutorialHighlightElement", tutorialHighlightElement_);
}

void BoosterButton::Actions(ActionList& a) {
    a("InvokeClick", [this] {
        if (booster_) OnClick.Raise(BoosterId());
    });
}

const std::string& BoosterButton::BoosterId() const {
    // Static, because the method returns a reference that must outlive the call.
    static const std::string none;
    return booster_ ? booster_->MetaData().id : none;
}

void BoosterButton::Setup(IBoosterDefinition& booster, Node& selectedBoosterButtonPivot) {
    booster_ = &booster;
    selectedContentPivot_ = selectedBoosterButtonPivot;
    const BoosterMetaData& data = booster.MetaData();
    if (tutorialHighlightElement_) tutorialHighlightElement_->SetElementID(data.id);
    activeIcon_->picture = selectedIcon_->picture = FindPicture(data.sprite);
    deactiveIcon_->picture = FindPicture(data.deactivedSprite);
    // The index counts from zero, so index 9 reads "Level 10".
    unlockLabel_->Set(Format(L::Get("Level {0}"), data.unlockAtLevelIndex + 1));
}

void BoosterButton::Update(BoosterState state, bool isFree) {
    UpdateState(state);
    freePivot_->SetActive(isFree && state != BoosterState::Selected &&
                          state != BoosterState::Locked);
    // An amount set by a running reward animation wins over the inventory: if 2 has been set and
    // the player owns 5, the button shows 2 until Ended.
    const int amount = animatedAmount_.value_or(booster_->GetAmountInInventory());
    activeState_->ShowAmount(amount, isFree);
    deactiveState_->ShowAmount(amount, isFree);
}

void BoosterButton::UpdateState(BoosterState state) {
    // The panel can update its buttons every frame, so an unchanged state must not restart the
    // animations.
    if (std::exchange(currentState_, state) == state) return;
    lockedPivot_->SetActive(state == BoosterState::Locked);
    if (state == BoosterState::Selected)
        selectedState_->Show(*selectedContentPivot_);
    else
        selectedState_->Hide(Owner());
    // Also on for Active, because the active look fades in over it and then switches it off. This
    // has to come before activeState_->Show.
    deactiveState_->Owner().SetActive(state == BoosterState::Disabled ||
                                      state == BoosterState::Active);
    if (state == BoosterState::Active)
        activeState_->Show(deactiveState_->Owner());
    else
        activeState_->Hide();
}
