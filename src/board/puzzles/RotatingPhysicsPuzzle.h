// A drum that the player turns with a finger until its water has run out.
#pragma once
#include "GameBoardPhysicsPuzzle.h"

class RotatingPhysicsPuzzle final : public GameBoardPhysicsPuzzle {
public:
    // How far the drum turns, as a fraction of the finger's angle.
    static constexpr float rotationSpeedModifier = 0.7f;

    RotatingPhysicsPuzzle(const PhysicsPuzzleTemplate& kind, Piece& piece, PhysicsSystem& physics)
        : GameBoardPhysicsPuzzle(kind, piece, physics), drum_(AddWalls(physics::Moves::ByOrder)) {}

    void Move() override;
    bool IsBusy() const override { return isDragging_ || GameBoardPhysicsPuzzle::IsBusy(); }
    void AppendState(std::vector<float>& numbers) const override;

    float Angle() const { return angle_; }  // degrees, anticlockwise, including full turns
    // The drum's angle once the finger has dragged it to this position.
    float AngleFor(Vector2 finger) const;

protected:
    void HandleTouch(const std::optional<Vector2>& finger) override;
    void EndTouch() override { isDragging_ = false; }

private:
    physics::Body drum_;
    bool isDragging_ = false;
    Vector2 lastDir_{0, 1};
    float angle_ = 0;
};
