#include "PreGameBoosterButton.h"

#include "IBoosterModel.h"
#include "engine/draw/picture.h"
#include "foundation/fibers/fiber_animation.h"
#include "foundation/fibers/fiber_helper.h"
#include "foundation/text/format.h"
#include "ui/languages/L.h"
#include "ui/views/widgets/texts/FloatAwayText.h"

void PreGameBoosterButton::Members(MemberList& m) {
    m("activePivot", activePivot_);
    m("activeIcon", activeIcon_);
    m("activeBackground", activeBackground_);
    m("plusSign", plusSign_);
    m("amountPivot", amountPivot_);
    m("amountLabel", amountLabel_);
    m("deactivePivot", deactivePivot_);
    m("deactiveIcon", deactiveIcon_);
    m("lockImage", lockImage_);
    m("lockImageBackground", lockImageBackground_);
    m("selectedPivot", selectedPivot_);
    m("selectedIcon", selectedIcon_);
    m("unlimited", unlimited_);
    m("unlimitedTimer", unlimitedTimer_);
    m("unlimitedActivatedText", unlimitedActivatedText_);
    m("freeBoosterPivot", freeBoosterPivot_);
    m("freeBoosterText", freeBoosterText_);
    m("checkmark", checkmark_);
    m("hidePivot", hidePivot_);
    m("selectedOrActiveBackground", selectedOrActiveBackground_);
    m("fadeCurve", fadeCurve_);
    m("scaleCurve", scaleCurve_);
    m("fadeInDuration", fadeInDuration_);
    m("fadeInAmountStatusDuration", fadeInAmountStatusDuration_);
    m("fadeInAmountStatusDelay", fadeInAmountStatusDelay_);
    m("delayPerOrder", delayPerOrder_);
    m("maxScaleMultiplier", maxScaleMultiplier_);
}

void PreGameBoosterButton::Actions(ActionList& a) {
    a("InvokeClick", [this] { InvokeClick(); });
}

void PreGameBoosterButton::Initialize(const IBoosterDefinition& booster) {
    booster_ = &booster;
    activeIcon_->picture = selectedIcon_->picture = FindPicture(booster.MetaData().sprite);
    deactiveIcon_->picture = FindPicture(booster.MetaData().deactivedSprite);
}

const std::string& PreGameBoosterButton::BoosterId() const {
    static const std::string none;
    return booster_ ? booster_->MetaData().id : none;
}

// ---------------------------------------------------------------- the states
void PreGameBoosterButton::SetPivots(ButtonState state) {
    const bool isActive = state == ButtonState::Active, isSelected = state == ButtonState::Selected;
    selectedOrActiveBackground_->SetActive(isActive || isSelected);
    deactivePivot_->SetActive(state == ButtonState::Deactive);
    activePivot_->SetActive(isActive);
    for (const Ref<Image>& image : {plusSign_, amountPivot_}) image->Owner().SetActive(isActive);
    selectedPivot_->SetActive(isSelected);
    for (const Ref<Image>& image : {unlimited_, freeBoosterPivot_})
        image->Owner().SetActive(isSelected);
    checkmark_->SetActive(isSelected);
}

void PreGameBoosterButton::ShowAmount(int amount) {
    plusSign_->Owner().SetActive(amount < 1);
    amountPivot_->Owner().SetActive(amount > 0);
    amountLabel_->Set(std::to_string(amount));
}

void PreGameBoosterButton::SetAsActive(int amountAvailable) {
    SetPivots(ButtonState::Active);
    isUnlimitedSelected_ = false;  // the time may just have run out
    activeIcon_->colour.a = 1;
    ShowAmount(animatedAmount_.value_or(amountAvailable));
}

void PreGameBoosterButton::SetAsSelected(bool hasUnlimited, bool isFree) {
    SetPivots(ButtonState::Selected);
    isUnlimitedSelected_ = hasUnlimited;
    unlimited_->Owner().SetActive(hasUnlimited);
    freeBoosterPivot_->Owner().SetActive(isFree);
    checkmark_->SetActive(!hasUnlimited && !isFree);
}

void PreGameBoosterButton::UpdateUnlimitedTimer(int secondsLeft) {
    if (secondsLeft > 0)
        unlimitedTimer_->Set(Format("{0:D2}:{1:D2}:{2:D2}", secondsLeft / 3600,
                                    secondsLeft / 60 % 60, secondsLeft % 60));
}

// ---------------------------------------------------------------- presses
void PreGameBoosterButton::InvokeClick() {
    if (!booster_) return;
    if (IsLocked()) return ShowUnlockLevel();
    OnClick.Raise(BoosterId());
    TryShowUnlimitedSelectedFloatAwayText();
}

void PreGameBoosterButton::ShowUnlockLevel() const {
    const int level = booster_->MetaData().unlockAtLevelIndex + 1;
    unlimitedActivatedText_->ShowMessage(Format(L::Get("Unlocks at level {0}"), level));
}

void PreGameBoosterButton::TryShowUnlimitedSelectedFloatAwayText() {
    if (isUnlimitedSelected_)
        unlimitedActivatedText_->ShowMessage(L::Get("This booster is already active!"));
}

// ---------------------------------------------------------------- boosters that fly here
void PreGameBoosterButton::SetAmount(int amount) {
    if (amount < 1) return;
    if (animatedAmount_) animatedAmount_ = amount;
    ShowAmount(amount);
}

void PreGameBoosterButton::Started(int startAmount, int) {
    animatedAmount_ = startAmount;
    if (activePivot_->ActiveSelf()) ShowAmount(startAmount);
}

// ---------------------------------------------------------------- the entrance
void PreGameBoosterButton::SetToPreActiveStateAnimation() {
    for (const Ref<Image>& image : {plusSign_, amountPivot_, freeBoosterPivot_})
        image->Owner().SetActive(false);
    activeBackground_->colour.a = activeIcon_->colour.a = 0;
}

Routine PreGameBoosterButton::FadeIn(Graphics graphics, float duration) const {
    return FiberAnimation::Animate(duration, fadeCurve_,
                                   [graphics = std::move(graphics)](float alpha) {
                                       for (const Ref<Graphic>& graphic : graphics)
                                           if (graphic) graphic->colour.a = alpha;
                                   });
}

Routine PreGameBoosterButton::Pulse(Node& pivot) const {
    return FiberAnimation::Animate(
        fadeInDuration_, scaleCurve_,
        [node = Ref<Node>(pivot), from = pivot.scale, more = maxScaleMultiplier_ - 1](float part) {
            if (node) node->scale = from * (1 + more * part);
        });
}

Routine PreGameBoosterButton::AnimateActiveStateIn(float order) {
    return Enter(*this, order * delayPerOrder_);
}

Routine PreGameBoosterButton::Enter(Ref<PreGameBoosterButton> button, float delay) {
    co_yield FiberHelper::Wait(delay);
    if (!button) co_return;
    button->Show();
    const bool isLocked = button->IsLocked();
    const Ref<Image>& icon = isLocked                               ? button->deactiveIcon_
                             : button->unlimited_->Owner().Active() ? button->unlimited_
                                                                    : button->activeIcon_;
    const float duration = button->fadeInDuration_;
    co_yield FiberHelper::RunParallel(
        {button->FadeIn({button->activeBackground_}, duration), button->FadeIn({icon}, duration),
         button->Pulse(isLocked ? *button->deactivePivot_ : *button->activePivot_),
         FadeInAmountStatus(button)});
}

// Shows a lock, an amount, a plus sign or "free", and returns its graphics.
PreGameBoosterButton::Graphics PreGameBoosterButton::ShowAmountStatus() {
    const bool isFree = booster_->HasFreeToken();
    const int amount = booster_->GetAmountInInventory();
    plusSign_->Owner().SetActive(amount < 1 && !isFree);
    amountPivot_->Owner().SetActive(amount > 0 && !isFree);
    freeBoosterPivot_->Owner().SetActive(isFree);
    if (IsLocked()) return {lockImage_, lockImageBackground_};
    if (isFree) return {freeBoosterPivot_, freeBoosterText_};
    if (amount < 1) return {plusSign_};
    return {amountPivot_, amountLabel_};
}

Routine PreGameBoosterButton::FadeInAmountStatus(Ref<PreGameBoosterButton> button) {
    for (const Ref<Image>& image : {button->lockImage_, button->lockImageBackground_})
        image->colour.a = 0;
    co_yield FiberHelper::Wait(button->fadeInAmountStatusDelay_);
    if (!button || !button->booster_) co_return;
    Graphics shown = button->ShowAmountStatus();
    co_yield button->FadeIn(std::move(shown), button->fadeInAmountStatusDuration_);
}
