#include "LivesWidgets.h"

#include "economy/lives/ILivesFlowFactory.h"
#include "economy/lives/ILivesManager.h"
#include "economy/lives/ILivesTimer.h"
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

static std::string FormatWithHours(int seconds) {
    return TwoDigits(seconds / 3600) + ":" + TwoDigits(seconds / 60 % 60) + ":" +
           TwoDigits(seconds % 60);
}

// Shows no hours, because lives come back sooner.
static std::string FormatTimeToNextLife(int seconds) {
    if (seconds < 1) return L::Get("Full");
    return TwoDigits(seconds / 60 % 60) + ":" + TwoDigits(seconds % 60);
}

void LivesTimerLabel::Refresh() const {
    if (!livesTimer_) return;
    timeCounterLabel_->Set(livesTimer_->HasInfiniteLives()
                               ? FormatWithHours(livesTimer_->TimeLeftForInfiniteLives())
                               : FormatTimeToNextLife(livesTimer_->RegenerationTimeLeft()));
}

// ---------------------------------------------------------------- the clock
void RefillViewClock::OnUpdate() {
    if (livesManager_ && frameClock.time > lastPauseTimeStamp_ + 1) Refresh();
}

void RefillViewClock::Refresh() {
    lastPauseTimeStamp_ = frameClock.time;
    timeLeftText_->Set(FormatTimeToNextLife(livesManager_->GetRegenerationTimeLeft()));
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

// ---------------------------------------------------------------- the button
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
