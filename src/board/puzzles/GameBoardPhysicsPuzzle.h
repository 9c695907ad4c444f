// A puzzle on the board: walls around some water that the player has to let out. It's part of the
// board's physics and runs in its ticks, even if no view shows it.
#pragma once
#include "PhysicsPuzzleTemplates.h"
#include "board/model/StaticMultiCellLayout.h"
#include "board/physics/PhysicsPuzzleState.h"
#include "engine/physics/world.h"

class GameBoardPhysicsPuzzle : public physics::Owner {
public:
    GameBoardPhysicsPuzzle(const PhysicsPuzzleTemplate& kind, Piece& piece, PhysicsSystem& physics);

    // The finger is empty if nothing is pressed, or if the board takes no input.
    void Tick(const std::optional<Vector2>& finger);
    virtual void Move() = 0;  // called in each tick, even if its region is closed

    Piece& GetPiece() const { return piece_; }
    Vector2 Centre() const { return centre_; }
    bool Covers(Coord at) const;
    bool IsPreparing() const;  // true until just after its water was added; false in closed regions
    virtual bool IsBusy() const { return IsPreparing(); }
    // Adds everything that affects what happens next.
    virtual void AppendState(std::vector<float>& numbers) const = 0;

protected:
    virtual void HandleTouch(const std::optional<Vector2>& finger) = 0;
    virtual void EndTouch() {}

    physics::Body AddWalls(physics::Moves moves);
    PhysicsSystem& Physics() const { return physics_; }

private:
    bool SpawnWaterWhenDue();
    void TestCompletion();
    RecycledList<class WaterParticle*> FindWaterInPlayArea() const;
    void SlowWaterOnContact() const;

    const PhysicsPuzzleTemplate& kind_;
    Piece& piece_;
    PhysicsSystem& physics_;
    PhysicsPuzzleState& state_;
    const StaticMultiCellState* const layout_;  // null if it covers a single cell
    const Vector2 centre_;
    int spawnDelay_ = 5, warmUpDelay_ = 10;  // ticks
};
