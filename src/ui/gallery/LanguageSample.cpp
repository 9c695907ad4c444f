/*
 * Fills three texts through L and keeps a star flying between two nodes. The number and the date
 * are written once, on creation, while the countdown is written again on each update. The flights
 * run in a fiber that has no end of its own, so it's terminated when the component is destroyed.
 */
#include "LanguageSample.h"

#include "FocusSample.h"
#include "engine/canvas/text.h"
#include "foundation/time/clock.h"
#include "foundation/time/date.h"
#include "ui/flights/TransformMoveUtility.h"
#include "ui/languages/L.h"

void LanguageSample::Members(MemberList& m) {
    m("number", number_);
    m("date", date_);
    m("countdown", countdown_);
    m("star", star_);
    m("from", from_);
    m("counter", counter_);
}

void LanguageSample::OnCreated() {
    number_->Set(L::FormatNumber(1234567));
    date_->Set(L::FormatDateTimeAsShortDate(DateTime::On(2026, 12, 24)));
    end_ = frameClock.time + 3 * 3600;
    flight_.Start(Fly());
}

void LanguageSample::OnUpdate() {
    // The cast drops fractions, so 10799.9 seconds left are written as 10799.
    countdown_->Set(L::FormatSecondsAsColumnSeparated(std::int64_t(end_ - frameClock.time),
                                                      L::Get("Time's up!")));
}

Routine LanguageSample::Fly() {
    constexpr float seconds = 1;
    for (;;) {
        // Read again in each round, so that the next three flights follow if either end has moved.
        const Vector3 from = from_->WorldPosition(), to = counter_->WorldPosition();
        QuadraticMidPointBezier bent;
        bent.startPoint = from;
        bent.endPoint = to;
        bent.SetIntermediateMidPoint(0.5f);
        co_yield TransformMoveUtility::MoveOnQuadraticBezierCurve(star_, bent, seconds);
        FlyingCubicBezierGoal overshooting;
        overshooting.SetControlPoints(from, to);
        co_yield TransformMoveUtility::MoveOnCubicBezierCurve(star_, overshooting, seconds);
        co_yield TransformMoveUtility::MoveFromToWorld(star_, from, to,
                                                       Curve::EaseInOut(0, 0, 1, 1), seconds);
    }
}
