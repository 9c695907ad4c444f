#include "PullThePinPhysicsPuzzle.h"

#include "board/physics/PhysicsLayers.h"
#include "board/physics/PhysicsSystem.h"

#include <algorithm>
#include <cmath>

static constexpr float cellsPerSecond = 10;

PullThePinPin::PullThePinPin(physics::World& world, const PuzzlePin& pin, Vector2 centre)
    : startPos_(centre + pin.place), halfLength_((pin.length - pin.width) / 2) {
    const float angle = pin.angle / 57.29578f;
    pullDir_ = {-cosf(angle), -sinf(angle)};
    body_ = world.Add({.moves = physics::Moves::ByOrder, .place = startPos_, .angle = angle});
    shape_ = body_.AddBox({}, {pin.length, pin.width}, 0,
                          {.friction = 0, .layers = PhysicsLayers::puzzles});
}

Vector2 PullThePinPin::NearestPlace(Vector2 to) const {
    const float alongPin = Dot(to - Place(), pullDir_);
    return Place() + pullDir_ * std::clamp(alongPin, -halfLength_, halfLength_);
}

bool PullThePinPin::IsOnItsWay() const {
    constexpr float farAway = 10;
    return isPulled_ && Length(Place() - startPos_) < farAway;
}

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
    if (Length(Place() - startPos_) > gone) body_.SetEnabled(false);
}

// ---------------------------------------------------------------- the puzzle
PullThePinPhysicsPuzzle::PullThePinPhysicsPuzzle(const PullThePinTemplate& kind, Piece& piece,
                                                 PhysicsSystem& physics)
    : GameBoardPhysicsPuzzle(kind, piece, physics) {
    AddWalls(physics::Moves::Never);
    for (const PuzzlePin& pin : kind.pins) pins_.emplace_back(physics.World(), pin, Centre());
}

void PullThePinPhysicsPuzzle::React(const std::optional<Vector2>& finger) {
    for (PullThePinPin& pin : pins_)
        if (pin.UpdateInput(finger)) Physics().WaterSimulation()->Stir();
}

void PullThePinPhysicsPuzzle::Move() {
    for (PullThePinPin& pin : pins_) pin.Move();
}

bool PullThePinPhysicsPuzzle::IsAtWork() const {
    return GameBoardPhysicsPuzzle::IsAtWork() ||
           std::ranges::any_of(pins_, &PullThePinPin::IsOnItsWay);
}

void PullThePinPhysicsPuzzle::AddTo(std::vector<float>& numbers) const {
    for (const PullThePinPin& pin : pins_)
        numbers.insert(numbers.end(), {pin.Place().x, pin.Place().y, float(pin.IsTouching())});
}
