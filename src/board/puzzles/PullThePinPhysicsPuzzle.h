// A maze that is kept shut by pins. A pin is pulled out when the player lets go of it.
#pragma once
#include "GameBoardPhysicsPuzzle.h"

class PullThePinPin {
public:
    PullThePinPin(physics::World& world, const PuzzlePin& pin, Vector2 centre);

    bool IsPulled() const { return isPulled_; }
    bool IsTouching() const { return isTouching_; }
    Vector2 StartPos() const { return startPos_; }  // the pin's middle, in cells
    Vector2 Position() const { return body_.Position(); }
    Vector2 NearestPoint(Vector2 to) const;  // the nearest point on the pin
    bool IsMovingAway() const;               // true while a pulled pin moves away

    bool UpdateInput(const std::optional<Vector2>& finger);  // true if this pulls it out
    void Move();

private:
    physics::Body body_;
    physics::Shape shape_;
    Vector2 startPos_, pullDir_;
    float halfLength_;
    bool isTouching_ = false, isPulled_ = false;
};

class PullThePinPhysicsPuzzle final : public GameBoardPhysicsPuzzle {
public:
    PullThePinPhysicsPuzzle(const PullThePinTemplate& kind, Piece& piece, PhysicsSystem& physics);

    void Move() override;
    bool IsBusy() const override;
    void AppendState(std::vector<float>& numbers) const override;
    const std::vector<PullThePinPin>& Pins() const { return pins_; }  // in the template's order

protected:
    void HandleTouch(const std::optional<Vector2>& finger) override;

private:
    std::vector<PullThePinPin> pins_;
};
