#include "LivesWidgets.h"

#include "economy/lives/ILivesFlowFactory.h"
#include "economy/lives/ILivesManager.h"
#include "economy/lives/ILivesTimer.h"
#include "foundation/text/format.h"
#include "foundation/time/clock.h"
#include "ui/flights/TransformMoveUtility.h"
#include "ui/languages/L.h"

// ---------------------------------------------------------------- the time
void LivesTimerLabel::Inject(const ILivesTimer& livesTimer) {
    livesTimer_ = &livesTimer;
    Refresh();
}

static std::string TwoDigits(int number) {
    return (number < 10 ? "0" : "") + std::to_string(number);
}

void LivesTimerLabel::Refresh() const {
    if (!livesTimer_) return;
    const bool unlimited = livesTimer_->HasInfiniteLives();
    const int seconds =
        unlimited ? livesTimer_->TimeLeftForInfiniteLives() : livesTimer_->RegenerationTimeLeft();
    const std::string rest = TwoDigits(seconds / 60 % 60) + ":" + TwoDigits(seconds % 60);
    timeCounterLabel_->Set(unlimited     ? TwoDigits(seconds / 3600) + ":" + rest
                           : seconds < 1 ? L::Get("Full")
                                         : rest);
}

// ---------------------------------------------------------------- a clock
void RefillViewClock::OnUpdate() {
    if (livesManager_ && frameClock.time > lastPauseTimeStamp_ + 1) Refresh();
}

void RefillViewClock::Refresh() {
    lastPauseTimeStamp_ = frameClock.time;
    const int seconds = livesManager_->GetRegenerationTimeLeft();
    timeLeftText_->Set(seconds < 1 ? L::Get("Full")
                                   : Format("{0:D2}:{1:D2}", seconds / 60 % 60, seconds % 60));
}

// ---------------------------------------------------------------- a heart in flight
void FlyingHeartAnimation::Members(MemberList& m) {
    m("image", image_);
    m("moveCurve", moveCurve_);
    m("scaleCurve", scaleCurve_);
    m("alphaCurve", alphaCurve_);
}

void FlyingHeartAnimation::Initialize(Vector3 fromWorldPosition, Vector3 toWorldPosition) {
    bezierData_.animationCurve = moveCurve_;
    bezierData_.startPoint = fromWorldPosition;
    bezierData_.endPoint = toWorldPosition;
    bezierData_.SetIntermediateMidPoint(-0.5f);
    baseLocalScale_ = Owner().scale;
}

void FlyingHeartAnimation::UpdateProgress(float progress) const {
    image_->colour.a = alphaCurve_(progress);
    Owner().scale = baseLocalScale_ * scaleCurve_(progress);
    Owner().SetWorldPosition(
        TransformMoveUtility::QuadraticBezierInterpolation(progress, bezierData_));
}

// ---------------------------------------------------------------- the way here
void LivesFlowButton::Actions(ActionList& a) {
    a("OpenLives", [this] { OpenLives(); });
}

void LivesFlowButton::Inject(ILivesFlowFactory& livesFlowFactory, IFlowStack& flowStack) {
    livesFlowFactory_ = &livesFlowFactory;
    flowStack_ = &flowStack;
}

void LivesFlowButton::OpenLives() const {
    if (isActive_ && livesFlowFactory_ && !flowStack_->IsFlowInStack<ILivesFlow>())
        flowStack_->Push(livesFlowFactory_->Create());
}
