// The walls for the water: cells with most kinds of pieces are solid, and so is everything around
// the board.
#pragma once
#include "board/model/PerCell.h"
#include "engine/physics/world.h"

class PhysicsCells;
class WaterParticle;
struct PhysicsThemeSetup;

class PhysicsCell {
public:
    PhysicsCell(physics::World& world, const PhysicsThemeSetup& setup, const PhysicsCells& grid,
                Coord pos, const Cell* cell);  // null if there is no cell
    PhysicsCell(const PhysicsCell&) = delete;
    ~PhysicsCell() { world_.Remove(body_); }

    const Coord pos;
    static bool ShouldColliderBeEnabled(const Cell* targetCell);

    bool IsOn() const { return body_.IsEnabled(); }
    bool UpdateEnabledState();  // true if solid; a cleared cell keeps its walls for a moment
    void UpdateCollisionShape();
    void PhysicsUpdate();  // a free cell with a pusher pushes the drops in it
    void TryPushOut(WaterParticle& particle);

private:
    Vector2 CalculatePushoutDir() const;  // towards a free cell; zero if there is none

    physics::World& world_;
    const PhysicsThemeSetup& setup_;
    const PhysicsCells& grid_;
    const Cell* const cell_;
    physics::Body body_;
    physics::Shape upright_, flat_;
    int overlappedSides_ = -1;  // bits for the sides on which it overlaps its neighbours
    float deactivateTimer_ = 0;
    Vector2 pusherDirection_;
    Vector2 pushOutDir_;
    bool pushoutDirDirty_ = true;
};

class PhysicsCells {
public:
    PhysicsCells(physics::World& world, const Cells& cells, const PhysicsThemeSetup& setup)
        : world_(world), cells_(cells), setup_(setup) {}

    void RebuildCells();
    void Update();

    bool CellIsOccupied(Coord at) const {  // solid, like everything outside the board
        return !cells_.IsInBounds(at) || occupiedCells_.Get(at);
    }

    const Cells& Grid() const { return cells_; }
    PhysicsCell* TryGetCell(Coord at) const;  // includes the ring around the board

    Event<Coord> CellBecomeOccupied;
    Event<> Changed;  // some cells have become solid or free

private:
    physics::World& world_;
    const Cells& cells_;
    const PhysicsThemeSetup& setup_;
    std::vector<std::unique_ptr<PhysicsCell>> physicsCells_;  // column by column
    PerCell<bool> occupiedCells_;
    RecycledList<Coord> becameOccupied_;
};
