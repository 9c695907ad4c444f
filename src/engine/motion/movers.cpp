#include "movers.h"

#include "foundation/random/noise.h"
#include "foundation/time/clock.h"

#include <algorithm>
#include <cmath>
#include <numbers>
#include <utility>

namespace {
constexpr float fullTurn = 2 * std::numbers::pi_v<float>;

float RandomPart() {
    static NoiseRNG random;  // separate from the game's, so that effects can't change its course
    return random.GetNextFloat();
}
}  // namespace

// ---------------------------------------------------------------- bouncing
void BounceAnimation::Members(MemberList& m) {
    m("phasePerPos", phasePerPos, "Neighbours bounce one after another");
    m("randomPhase", randomPhase);
    m("inheritLocalPos", inheritLocalPos, "Rests where the node is at the start");
    m("delay", delay);
    m("bouncesLeft", bouncesLeft);
    m("endless", endless);
    m("axis", axis, "Direction and height");
    m("frequency", frequency, "Bounces per second");
    m("bias", bias, "Above 1 it stays down longer");
    m("orgPos", orgPos, "Where it rests, if inheritLocalPos is off");
}

void BounceAnimation::OnFirstRun() {
    if (inheritLocalPos) orgPos = Owner().position;
    if (randomPhase) bouncesLeft += RandomPart();
}

float BounceAnimation::Height() const {
    const Vector3 place = phasePerPos ? Owner().WorldPosition() : Vector3();
    const float wave = std::cos(place.x + place.y + fullTurn * bouncesLeft);
    return std::pow((1 - wave) / 2, bias);
}

void BounceAnimation::OnUpdate() {
    if (frequency <= 0) return;
    if (delay > 0) {
        delay -= frameClock.step;
        return;
    }
    if (bouncesLeft <= 0 && !endless) return;
    Owner().position = orgPos + Owner().rotation(axis * Height());
    bouncesLeft -= frameClock.step * frequency;
    if (bouncesLeft > 0) return;
    if (endless) return void(bouncesLeft = std::fmod(bouncesLeft, 1.0f));  // stays exact for weeks
    Owner().position = orgPos;
    bouncesLeft = 0;
}

// ---------------------------------------------------------------- turning
void RotationAnimation::Members(MemberList& m) {
    m("xDegreesPerSecond", xDegreesPerSecond);
    m("yDegreesPerSecond", yDegreesPerSecond);
    m("zDegreesPerSecond", zDegreesPerSecond);
    m("localSpace", localSpace);
}

void RotationAnimation::OnUpdate() {
    const Vector3 speed{xDegreesPerSecond, yDegreesPerSecond, zDegreesPerSecond};
    const Quaternion step = Quaternion::FromAngles(speed * frameClock.step);
    if (localSpace)
        Owner().rotation = Owner().rotation * step;
    else
        Owner().SetWorldRotation(Owner().WorldRotation() * step);
}

void StepRotator::Members(MemberList& m) {
    m("speed", speed, "Degrees per second");
    m("steps", steps, "In a full turn; 0: turns smoothly");
}

void StepRotator::OnUpdate() {
    // Wrapped, to stay exact for weeks. After two turns instead of one, because only then are
    // halves rounded to the same steps again.
    zrotate_ = std::fmod(zrotate_ + speed * frameClock.step, 720.0f);
    const float step = steps > 0 ? 360 / float(steps) : 0;
    // Halves are rounded to the even step.
    const float shown = steps > 0 ? step * std::nearbyint(zrotate_ / step) : zrotate_;
    Owner().rotation = Quaternion::FromAngles({0, 0, shown});
}

// ---------------------------------------------------------------- pulsating
void ScalePulsator::Members(MemberList& m) {
    m("timeDomain", timeDomain);
    m("power", power, "Above 1 it stays small longer");
    m("randomPhase", randomPhase);
    m("speed", speed, "Pulses per second");
    m("scaleInfluence", scaleInfluence, "How much larger it gets");
}

void ScalePulsator::OnEnabled() {
    originalScale_ = Owner().scale;
    if (randomPhase) randomPhaseInSeconds_ = RandomPart() * fullTurn;
}

double ScalePulsator::TakeTime() {
    if (timeDomain == TimeDomain::TimeSinceLevelLoaded) return frameClock.time;
    return std::exchange(elapsed_, elapsed_ + double(frameClock.step));
}

void ScalePulsator::OnUpdate() {
    const double pulses = speed * (TakeTime() + randomPhaseInSeconds_);
    const float wave = float(std::sin(2 * std::numbers::pi * pulses));
    const float part = std::pow((1 + wave) / 2, power);
    Owner().scale = (Vector3(1, 1, 1) + part * scaleInfluence) * originalScale_;
}

// ---------------------------------------------------------------- floating
void FloatingObjectAnimator::Members(MemberList& m) {
    m("moveSpeed", moveSpeed);
    m("moveRange", moveRange);
    m("moveAxis", moveAxis);
    m("rotationSpeed", rotationSpeed);
    m("rotationRange", rotationRange, "Degrees");
    m("rotationAxis", rotationAxis);
}

void FloatingObjectAnimator::OnCreated() {
    defaultOrientation_ = Owner().rotation;
    defaultPosition_ = Owner().position;
    time_ = 30 * RandomPart();
    blend_ = 1;
}

void FloatingObjectAnimator::OnUpdate() {
    const auto within = [](Vector2 range, float wave) {
        return LerpNoClamp(range.x, range.y, std::min(std::abs(wave), 1.0f));
    };
    time_ += frameClock.step;
    if (time_ > 1000) time_ = 0;
    const float offset = within(moveRange, std::sin(moveSpeed * time_));
    const float angle = within(rotationRange, std::cos(rotationSpeed * time_));
    Owner().position = defaultPosition_ + moveAxis * offset;
    Owner().rotation = defaultOrientation_ * Quaternion::FromAngles(rotationAxis * angle);
    if (blend_ <= 0) return;
    blend_ -= frameClock.step;
    const float rest = std::clamp(blend_, 0.0f, 1.0f);
    Owner().position = LerpNoClamp(Owner().position, defaultPosition_, rest);
    Owner().rotation = Slerp(Owner().rotation, defaultOrientation_, rest);
}
