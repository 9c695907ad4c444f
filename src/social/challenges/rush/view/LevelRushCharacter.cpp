/*
 * Plays the rider, bike and rope clips and moves them along the track as the progress changes. The
 * controller needs Initialize first, then SnapTo for a starting position, and then the three
 * Animate steps in order: before, during and after the ride. The character remembers whether it
 * idles and whether the rope is attached, so that stopping plays just the clips that fit. A refill
 * of lives noticed before the ride is kept in a flag and shown after it.
 */
#include "LevelRushCharacter.h"

#include "LevelRushLives.h"
#include "LevelRushTrack.h"
#include "foundation/fibers/fiber_animation.h"
#include "foundation/fibers/fiber_helper.h"
#include "foundation/time/clock.h"

#include <cmath>

void LevelRushCharacter::Members(MemberList& m) {
    m("lives", lives_);
    m("character", character_);
    m("car", car_);
    m("rope", rope_);
    m("unitsPerTurn", unitsPerTurn_, "Distance covered by one turn of the wheels");
    m("starts", startSound_);
    m("isCaught", caughtSound_);
}

void LevelRushCharacter::PlayIdle() {
    character_->Play(0, "Idle", Loop::Yes);
    car_->Play(0, "CarIdle", Loop::Yes);
    rope_->Play(0, "SetupConnect", Loop::No);
    isIdle_ = true;
    isOnRope_ = false;
}

void LevelRushCharacter::PlayDriving() {
    character_->Play(0, "Driving", Loop::Yes);
    car_->Play(0, "Acceleration", Loop::No);
    car_->Queue(0, "DriveIdle", Loop::Yes);
    isIdle_ = false;
    startSound_.Run(Owner());
}

// The character may be destroyed during the wait. The callback holds a bare this pointer, so the
// reference is checked before it is called.
static Routine CallAfterDelay(Ref<LevelRushCharacter> character, float seconds,
                              std::function<void()> then) {
    co_yield FiberHelper::Wait(seconds);
    if (character) then();
}

// The rope starts at once, but the backward clips wait until RopeConnect has run its length, so
// the bike doesn't roll before it is attached. The returned routine ends when they start.
Routine LevelRushCharacter::PlayBackwards() {
    const auto connects = rope_->Play(0, "RopeConnect", Loop::No);
    rope_->Queue(0, "ConnectedIdle", Loop::Yes);
    isOnRope_ = true;
    caughtSound_.Run(Owner());
    return CallAfterDelay(*this, connects->Length(), [this] {
        character_->Play(0, "Backwards", Loop::Yes);
        car_->Play(0, "Backwards", Loop::Yes);
        isIdle_ = false;
    });
}

// Nothing but the pace changes if the character was idle and off the rope, as after a lost life
// without a change of stage; Idle then loops on undisturbed.
void LevelRushCharacter::PlayStopping() {
    // Sets the figures back to speed 1, since the last frame of the ride left its own pace behind.
    SetPace(unitsPerTurn_);
    if (!std::exchange(isIdle_, true)) {
        character_->Play(0, "Stopping", Loop::No);
        character_->Queue(0, "Idle", Loop::Yes);
        car_->Play(0, "Stopping", Loop::No);
        car_->Queue(0, "CarIdle", Loop::Yes);
    }
    if (std::exchange(isOnRope_, false)) rope_->Play(0, "Disconnect", Loop::No);
}

// With 300 units per turn, a speed of 600 plays the clips at double rate. The rope isn't scaled.
void LevelRushCharacter::SetPace(float speed) const {
    for (const Ref<Figure>& figure : {character_, car_}) figure->speed = speed / unitsPerTurn_;
}

// ---------------------------------------------------------------- riding along the track
void LevelRushCharacterController::Initialize(const StagePositions& positions) {
    character_ = Owner().Find<LevelRushCharacter>();
    positions_ = positions;
}

void LevelRushCharacterController::SnapTo(const ViewProgress& progress) {
    x_ = PositionOf(progress);
    SetTrackPosition(Owner(), x_);
    character_->Lives().SetLives(progress.attemptsRemaining);
    character_->PlayIdle();
}

static Routine LoseLivesAndPullBack(Ref<LevelRushCharacter> character) {
    co_yield character->Lives().AnimateLives(0);
    if (character) co_yield character->PlayBackwards();
}

Routine LevelRushCharacterController::AnimatePreProgress(const ProgressTransition& way) {
    if (way.IsBackwards()) {
        // The lives first drop to 0, so the refill has to wait for AnimatePostProgress.
        shouldPlayRefill_ = true;
        return LoseLivesAndPullBack(character_);
    }
    if (way.from.currentTierIndex < way.to.currentTierIndex)
        shouldPlayRefill_ = true;
    else if (way.from.attemptsRemaining != way.to.attemptsRemaining)
        character_->Lives().StartAnimation(way.to.attemptsRemaining);
    return {};
}

// At an unchanged or lower stage no driving clip starts; on the way back PlayBackwards has already
// set the clips.
Routine LevelRushCharacterController::AnimateProgress(const ProgressTransition& way) {
    if (way.from.currentStage < way.to.currentStage) character_->PlayDriving();
    const float from = PositionOf(way.from), to = PositionOf(way.to);
    return FiberAnimation::Animate(way.duration, way.curve, [=, self = Ref(*this)](float part) {
        if (self) self->MoveTo(from + (to - from) * part);
    });
}

void LevelRushCharacterController::MoveTo(float x) {
    // Stores the new position and measures the distance from the old one. It is absolute, so the
    // pace is positive on the way back too.
    const float way = fabsf(x - std::exchange(x_, x));
    // A frame without time would divide by zero, and one without movement would freeze the
    // figures. Moving 10 units in 0.02 seconds gives a pace of 500.
    if (frameClock.step > 0 && way > 0) character_->SetPace(way / frameClock.step);
    SetTrackPosition(Owner(), x);
}

Routine LevelRushCharacterController::AnimatePostProgress(const ViewProgress& current) {
    if (std::exchange(shouldPlayRefill_, false))
        character_->Lives().StartAnimation(current.attemptsRemaining);
    character_->PlayStopping();
    return {};
}
