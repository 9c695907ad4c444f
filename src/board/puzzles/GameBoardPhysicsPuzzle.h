// A puzzle on the board: walls around some water that the player has to let out. It lies in the
// physics of the board and goes on with its ticks, whoever looks on.
#pragma once
#include "PhysicsPuzzleTemplates.h"
#include "board/model/StaticMultiCellLayout.h"
#include "board/physics/PhysicsPuzzleState.h"
#include "engine/physics/world.h"

class GameBoardPhysicsPuzzle : public physics::Owner {
public:
    GameBoardPhysicsPuzzle(const PhysicsPuzzleTemplate& kind, Piece& piece, PhysicsSystem& physics);

    void Tick(
        const std::optional<Vector2>& finger);  // none while nothing is pressed, or no input counts
    virtual void Move() = 0;                    // in each tick, also of a region that is closed

    Piece& GetPiece() const { return piece_; }
    Vector2 Centre() const { return centre_; }
    bool Covers(Coord at) const;
    bool IsPreparing() const;  // its water is still coming
    virtual bool IsAtWork() const { return IsPreparing(); }
    virtual void AddTo(std::vector<float>& numbers) const = 0;  // that decide how it goes on

protected:
    virtual void React(const std::optional<Vector2>& finger) = 0;
    virtual void StopReacting() {}

    physics::Body AddWalls(physics::Moves moves);
    PhysicsSystem& Physics() const { return physics_; }

private:
    bool HasSpawned();
    void TestCompletion();
    RecycledList<class WaterParticle*> WaterInPlay() const;
    void SlowWaterOnContact() const;

    const PhysicsPuzzleTemplate& kind_;
    Piece& piece_;
    PhysicsSystem& physics_;
    PhysicsPuzzleState& state_;
    const StaticMultiCellState* const layout_;  // none for one that lies in a single cell
    const Vector2 centre_;
    int spawnDelay_ = 5, warmUpDelay_ = 10;  // ticks
};
