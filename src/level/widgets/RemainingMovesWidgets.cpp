/*
 * The base class follows the number of moves and decides when to start an animation, and its
 * subclasses supply the condition and the animation. Initialize sets the limit, stores the idle
 * state, subscribes to changes and then handles the current number like a change. Each change goes
 * through OnMovesChanged, which asks CanPlayAnimation and starts the result of Animation on the
 * shared fiber. The banner reacts to exactly the limit, the counter to the limit and everything
 * below it.
 */
#include "RemainingMovesWidgets.h"

#include "engine/canvas/text.h"
#include "engine/motion/transform_animation.h"
#include "foundation/fibers/fiber_helper.h"
#include "foundation/text/format.h"
#include "level/session/ILevelPlayStateReader.h"
#include "level/session/ILevelSessionData.h"
#include "ui/languages/L.h"

#include <algorithm>
#include <utility>

void RemainingMovesBaseWidget::Members(MemberList& m) {
    m("remainingMovesAmountToStartAnimation", remainingMovesAmountToStartAnimation_);
    m("largestShare", maxShare_,
      "The alert is shown at this share of the level's moves, if that is fewer than "
      "remainingMovesAmountToStartAnimation");
}

void RemainingMovesBaseWidget::LimitAlertAmount(int movesOfLevel) {
    // Without a share, the configured amount applies to levels of any length.
    if (maxShare_ <= 0) return;
    constexpr int least = 2;  // the text is in the plural
    int& amount = remainingMovesAmountToStartAnimation_;
    // With an amount of 5 and a share of 0.25, 30 moves give 7, so 5 stays. 12 moves give 3, and 6
    // moves give 1, which is raised to 2. The result overwrites the setting and can only lower it,
    // so an amount that is already below 2 stays as it is.
    amount = std::min(amount, std::max(least, int(maxShare_ * float(movesOfLevel))));
}

void RemainingMovesBaseWidget::Initialize(const ILevelSessionData& data) {
    auto& reader = *data.GetCustomData<ILevelPlayStateReader>();
    // Takes the moves that are left now as the level's total, so it must run before the first
    // move. It also has to precede StoreIdleState, where the banner puts the limit into its text.
    LimitAlertAmount(reader.MovesLeft());
    // The animations start from the stored values, so these must exist before the first
    // OnMovesChanged.
    StoreIdleState();
    movesChanged_ = reader.MovesChanged.Connect([this](int moves) { OnMovesChanged(moves); });
    // The event only reports changes, so a level that starts at or below the limit needs this
    // call. As movesLeft_ is still 0 at first, this doesn't count as a drop and the banner makes
    // no sound.
    OnMovesChanged(reader.MovesLeft());
}

void RemainingMovesBaseWidget::OnMovesChanged(int movesLeft) {
    // Stores the new number and compares it with the old one: 6 to 5 is a drop, 2 to 5 isn't. This
    // must happen before Animation, which reads the flag.
    haveMovesDropped_ = movesLeft < std::exchange(movesLeft_, movesLeft);
    // Both conditions require a finished fiber, so a change during an animation is not made up for
    // later.
    if (CanPlayAnimation(movesLeft)) fiberAnimation_.Start(Animation());
}

// ---------------------------------------------------------------- the banner
void RemainingMovesBannerAlertWidget::Members(MemberList& m) {
    RemainingMovesBaseWidget::Members(m);
    m("bannerTransform", bannerTransform_);
    m("alertMessage", alertMessage_);
    m("downAnimationCurve", downAnimationCurve_);
    m("upAnimationCurve", upAnimationCurve_);
    m("yDeltaMovement", yDeltaMovement_);
    m("downAnimationDuration", downAnimationDuration_);
    m("upAnimationDuration", upAnimationDuration_);
    m("onScreenDelayDuration", onScreenDelayDuration_);
}

void RemainingMovesBannerAlertWidget::StoreIdleState() {
    // Each slide starts and ends at this stored position, so repeated slides can't shift the
    // banner.
    initialBannerPosition_ = bannerTransform_->position;
    // The text is set once, which is enough because the banner only appears at exactly this
    // number.
    alertMessage_->Set(Format(L::Get("{0} moves left!"), remainingMovesAmountToStartAnimation_));
}

bool RemainingMovesBannerAlertWidget::CanPlayAnimation(int currentMovesAmount) const {
    // With a limit of 5, going from 6 to 4 shows no banner, while going from 2 up to 5 does.
    return currentMovesAmount == remainingMovesAmountToStartAnimation_ &&
           fiberAnimation_.IsTerminated();
}

Routine RemainingMovesBannerAlertWidget::Animation() {
    if (haveMovesDropped_) Owner().Call("Play");  // plays its sound
    return SlideDownAndUp(*this);
}

Routine RemainingMovesBannerAlertWidget::SlideDownAndUp(
    Ref<RemainingMovesBannerAlertWidget> banner) {
    // A positive yDeltaMovement_ moves the banner towards smaller y: from 100 with a delta of 80,
    // it stops at 20.
    const Vector3 up = banner->initialBannerPosition_,
                  down = up - Vector3(0, banner->yDeltaMovement_, 0);
    co_yield FiberAnimation::MoveLocalTransform(banner->bannerTransform_, up, down,
                                                banner->downAnimationCurve_,
                                                banner->downAnimationDuration_);
    co_yield FiberHelper::Wait(banner->onScreenDelayDuration_);
    co_yield FiberAnimation::MoveLocalTransform(banner->bannerTransform_, down, up,
                                                banner->upAnimationCurve_,
                                                banner->upAnimationDuration_);
}

// ---------------------------------------------------------------- the number
void RemainingMovesCounterWidget::Members(MemberList& m) {
    RemainingMovesBaseWidget::Members(m);
    m("movesLabelTransform", movesLabelTransform_);
    m("scaleUpAnimationCurve", scaleUpAnimationCurve_);
    m("scaleDownAnimationCurve", scaleDownAnimationCurve_);
    m("shareAnimationCurve", shareAnimationCurve_);
    m("scaleMultiplier", scaleMultiplier_);
    m("animationDuration", animationDuration_);
    m("rotationIntensity", rotationIntensity_);
}

void RemainingMovesCounterWidget::StoreIdleState() {
    // Scale and angles are read once while the label is at rest. Reading them during a pulse would
    // make the next one start from a distorted label.
    initialScale_ = movesLabelTransform_->scale;
    initialAngles_ = movesLabelTransform_->rotation.Angles();
}

bool RemainingMovesCounterWidget::CanPlayAnimation(int currentMovesAmount) const {
    // With a limit of 5, the number pulses at 5, 4, 3 and so on, unless the previous pulse is
    // still running.
    return currentMovesAmount <= remainingMovesAmountToStartAnimation_ &&
           fiberAnimation_.IsTerminated();
}

Routine RemainingMovesCounterWidget::Animation() {
    const Vector3 large = initialScale_ * scaleMultiplier_;
    // The rotation runs beside the scaling, which goes up and then down and so takes twice as
    // long: with an animationDuration_ of 0.5, the rotation takes 0.5 seconds and the scaling 1.
    // No step turns the label back, so its final angle depends on shareAnimationCurve_.
    return FiberHelper::RunParallel(
        {FiberAnimation::RotateTransform(movesLabelTransform_, initialAngles_,
                                         initialAngles_ + Vector3(0, 0, rotationIntensity_),
                                         shareAnimationCurve_, animationDuration_),
         FiberHelper::RunSerial(
             {FiberAnimation::ScaleTransform(movesLabelTransform_, initialScale_, large,
                                             scaleUpAnimationCurve_, animationDuration_),
              FiberAnimation::ScaleTransform(movesLabelTransform_, large, initialScale_,
                                             scaleDownAnimationCurve_, animationDuration_)})});
}
