#include "AmountChangeEffect.h"

#include "engine/canvas/image.h"
#include "engine/canvas/text.h"
#include "engine/motion/transform_animation.h"
#include "foundation/fibers/fiber_helper.h"
#include "foundation/time/clock.h"
#include "ui/flights/TransformMoveUtility.h"
#include "ui/views/effects/UIFadeUtility.h"

#include <algorithm>
#include <cmath>

void AmountChangeEffect::Members(MemberList& m) {
    m("rewardText", rewardText_);
    m("icon", icon_);
    m("showDuration", showDuration_);
    m("useShowAnimation", useShowAnimation_);
    m("showCurve", showCurve_);
    m("hideDuration", hideDuration_);
    m("useFadeAnimation", useFadeAnimation_);
    m("fadeCurve", fadeCurve_);
    m("useMoveAnimation", useMoveAnimation_);
    m("moveCurve", moveCurve_);
    m("movePosition", movePosition_);
    m("useScaleDownAnimation", useScaleDownAnimation_);
    m("scaleDownCurve", scaleDownCurve_);
    m("useCountUpAnimation", useCountUpAnimation_);
    m("animateCountUpCurve", animateCountUpCurve_);
    m("counterGraceTime", counterGraceTime_);
    m("shakeDuration", shakeDuration_);
    m("shakeAmount", shakeAmount_);
    m("shakeTremor", shakeTremor_);
}

void AmountChangeEffect::OnUpdate() {
    if (IsAnimating()) fiber_.Step();
}

void AmountChangeEffect::Animate() {
    extraDelayLeft_ = counterGraceTime_;
    fiber_.Start(Run(*this));
}

void AmountChangeEffect::ShowNumber(int number) {
    shownNumber_ = number;
    rewardText_->Set((amount < 0 ? "-" : "+") + std::to_string(std::abs(number)));
}

Routine AmountChangeEffect::Run(Ref<AmountChangeEffect> effect) {
    co_yield effect->Show();
    effect->shakeFiber_.Start(FiberAnimation::ShakeDecreasingLocalPosition(
        effect->Owner(), effect->shakeDuration_, effect->shakeAmount_, float(effect->shakeTremor_),
        0));
    effect->extraDelayLeft_ = effect->counterGraceTime_;
    if (effect->extraDelayLeft_ > 0 || effect->CountsUp()) {
        do co_yield NextStep;
        while (effect && effect->CountStep());
    }
    if (effect) co_yield effect->Hide();
}

Routine AmountChangeEffect::Show() {
    constexpr float rise = 150;
    ShowNumber(CountsUp() ? 1 : amount);
    if (!useShowAnimation_) return FiberHelper::RunSerial({});
    const Vector3 none, whole{1, 1, 1}, place = Owner().WorldPosition();
    return FiberHelper::RunParallel(
        {FiberAnimation::ScaleTransform(rewardText_->Owner(), none, whole, showCurve_,
                                        showDuration_),
         FiberAnimation::ScaleTransform(Owner(), none, whole, showCurve_, showDuration_),
         FiberAnimation::MoveTransform(Owner(), place - Vector3(0, rise, 0), place, showCurve_,
                                       showDuration_)});
}

bool AmountChangeEffect::CountStep() {
    if (!CountsUp() || currentAmount_ >= float(amount)) {
        extraDelayLeft_ -= frameClock.step;
        return extraDelayLeft_ > 0;
    }
    const float perSecond = animateCountUpCurve_(float(amount)) * 10;
    currentAmount_ = std::min(currentAmount_ + frameClock.step * perSecond, float(amount));
    const int number = int(std::ceil(currentAmount_));
    if (number != shownNumber_) ShowNumber(number);
    extraDelayLeft_ = counterGraceTime_;
    return true;
}

// ---------------------------------------------------------------- hiding
Routine AmountChangeEffect::Hide() {
    std::vector<Routine> all;
    if (useScaleDownAnimation_) all.push_back(ScaleDown());
    if (useFadeAnimation_) all.push_back(Fade());
    if (useMoveAnimation_)
        all.push_back(TransformMoveUtility::MoveFromToLocal(Owner(), Owner().position,
                                                            Owner().position + movePosition_,
                                                            moveCurve_, hideDuration_));
    return FiberHelper::RunParallel(std::move(all));
}

Routine AmountChangeEffect::ScaleDown() {
    constexpr float textWaits = 0.1f;
    const auto shrink = [this](Node& node) {
        return FiberAnimation::ScaleTransform(node, {1, 1, 1}, {}, scaleDownCurve_, hideDuration_);
    };
    std::vector<Routine> all{FiberHelper::RunDelayed(textWaits, shrink(rewardText_->Owner()))};
    if (icon_) all.push_back(shrink(icon_->Owner()));
    return FiberHelper::RunParallel(std::move(all));
}

Routine AmountChangeEffect::Fade() {
    std::vector<Routine> all;
    if (icon_) all.push_back(UIFadeUtility::FadeAlpha(icon_, 1, 0, hideDuration_, fadeCurve_));
    all.push_back(UIFadeUtility::FadeAlpha(rewardText_, 1, 0, hideDuration_, fadeCurve_));
    return FiberHelper::RunSerial(std::move(all));
}
