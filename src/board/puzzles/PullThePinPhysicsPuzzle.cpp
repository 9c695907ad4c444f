/*
 * Turns the pins of a template into bodies that slide out along their own axis. HandleTouch passes
 * the finger to the pins, which only changes their flags. Move then gives pulled pins their speed,
 * and IsBusy stays true while one of them is still near its start.
 */
#include "PullThePinPhysicsPuzzle.h"

#include "board/physics/PhysicsLayers.h"
#include "board/physics/PhysicsSystem.h"

#include <algorithm>
#include <cmath>

static constexpr float cellsPerSecond = 10;

// The half length ends half a width before each tip: a pin of length 1 and width 0.1 gets 0.45.
PullThePinPin::PullThePinPin(physics::World& world, const PuzzlePin& pin, Vector2 centre)
    : startPos_(centre + pin.place), halfLength_((pin.length - pin.width) / 2) {
    const float angle = pin.angle / 57.29578f;
    // An angle of 0 pulls towards (-1, 0), and 90 degrees towards (0, -1).
    pullDir_ = {-cosf(angle), -sinf(angle)};
    body_ = world.Add({.moves = physics::Moves::ByOrder, .position = startPos_, .angle = angle});
    shape_ = body_.AddBox({}, {pin.length, pin.width}, 0,
                          {.friction = 0, .layers = PhysicsLayers::puzzles});
}

// Projects the point onto the pin's middle line and clamps it, so the result is on that line and
// not on the pin's edge.
Vector2 PullThePinPin::NearestPoint(Vector2 to) const {
    const float alongPin = Dot(to - Position(), pullDir_);
    return Position() + pullDir_ * std::clamp(alongPin, -halfLength_, halfLength_);
}

// At 10 cells a second this holds for about one second. The pin itself flies on until Move
// disables it.
bool PullThePinPin::IsMovingAway() const {
    constexpr float farAway = 10;
    return isPulled_ && Length(Position() - startPos_) < farAway;
}

// Lifting the finger pulls the pin only if the last known position was on it, so sliding off first
// cancels. It returns true once at most, because a pulled pin ignores input.
bool PullThePinPin::UpdateInput(const std::optional<Vector2>& finger) {
    if (isPulled_) return false;
    if (finger)
        isTouching_ = shape_.Contains(*finger);
    else
        isPulled_ = isTouching_;
    return isPulled_;
}

void PullThePinPin::Move() {
    constexpr float gone = 100;
    if (!isPulled_ || !body_.IsEnabled()) return;
    body_.SetVelocity(pullDir_ * cellsPerSecond);
    if (Length(Position() - startPos_) > gone) body_.SetEnabled(false);
}

// ---------------------------------------------------------------- the puzzle
PullThePinPhysicsPuzzle::PullThePinPhysicsPuzzle(const PullThePinTemplate& kind, Piece& piece,
                                                 PhysicsSystem& physics)
    : GameBoardPhysicsPuzzle(kind, piece, physics) {
    AddWalls(physics::Moves::Never);
    for (const PuzzlePin& pin : kind.pins) pins_.emplace_back(physics.World(), pin, Centre());
}

void PullThePinPhysicsPuzzle::HandleTouch(const std::optional<Vector2>& finger) {
    for (PullThePinPin& pin : pins_)
        if (pin.UpdateInput(finger)) Physics().WaterSimulation()->ResetChangeTimer();
}

void PullThePinPhysicsPuzzle::Move() {
    for (PullThePinPin& pin : pins_) pin.Move();
}

bool PullThePinPhysicsPuzzle::IsBusy() const {
    return GameBoardPhysicsPuzzle::IsBusy() ||
           std::ranges::any_of(pins_, &PullThePinPin::IsMovingAway);
}

void PullThePinPhysicsPuzzle::AppendState(std::vector<float>& numbers) const {
    for (const PullThePinPin& pin : pins_)
        numbers.insert(numbers.end(),
                       {pin.Position().x, pin.Position().y, float(pin.IsTouching())});
}
