#include "PhysicsCells.h"

#include "PhysicsLayers.h"
#include "PhysicsPieces.h"
#include "PhysicsSettings.h"
#include "WaterParticle.h"
#include "board/level/Traits.h"
#include "board/systems/BoardTime.h"

// ---------------------------------------------------------------- one cell
static Vector2 DirectionOf(const CellTraitPhysicsPusher& pusher) {
    switch (pusher.dir) {
        case PusherDirection::Left: return {-1, 0};
        case PusherDirection::Right: return {1, 0};
    }
    return {};
}

PhysicsCell::PhysicsCell(physics::World& world, const PhysicsThemeSetup& setup,
                         const PhysicsCells& grid, Coord pos, const Cell* cell)
    : pos(pos),
      world_(world),
      setup_(setup),
      grid_(grid),
      cell_(cell),
      body_(world.Add({.moves = physics::Moves::Never, .position = pos})) {
    if (const auto* const pusher = cell ? cell->Traits().Get<CellTraitPhysicsPusher>() : nullptr)
        pusherDirection_ = DirectionOf(*pusher);
    body_.SetEnabled(!cell || cell->HasPieceInMainLayer());
}

bool PhysicsCell::ShouldColliderBeEnabled(const Cell* targetCell) {
    if (!targetCell || targetCell->Traits().Has<CellTraitPhysicsCollider>()) return true;
    const Piece* const piece = targetCell->GetPiece();
    return piece && !piece->Definition().FindComponentImplementing<IDontBlockPhysicsCell>();
}

bool PhysicsCell::UpdateEnabledState() {
    constexpr float secondsUntilOff = 0.1f;
    const bool enabled = ShouldColliderBeEnabled(cell_);
    if (enabled == IsOn()) return enabled;
    if (enabled) {
        body_.SetEnabled(true);
        deactivateTimer_ = 0;
    } else if ((deactivateTimer_ += BoardTime::DeltaTime()) > secondsUntilOff) {
        body_.SetEnabled(false);
    }
    return enabled;
}

// Solid neighbours overlap, so that nothing gets through between them. Next to a free cell, the
// shape ends at the border.
void PhysicsCell::UpdateCollisionShape() {
    constexpr float reach = 0.2f;
    pushoutDirDirty_ = true;
    const auto reaches = [this](Coord side) { return grid_.CellIsOccupied(pos + side); };
    const bool up = reaches(Coord::Up), down = reaches(Coord::Down), left = reaches(Coord::Left),
               right = reaches(Coord::Right);
    const int now = up | down << 1 | left << 2 | right << 3;
    if (std::exchange(overlappedSides_, now) == now) return;
    if (upright_) body_.Remove(upright_);
    if (flat_) body_.Remove(flat_);
    const physics::ShapeOptions options{.layers = PhysicsLayers::cells};
    const auto middle = [](bool high, bool low) { return reach * float(high - low) / 2; };
    const auto length = [](bool high, bool low) { return 1 + reach * float(high + low); };
    upright_ = body_.AddBox({0, middle(up, down)}, {1, length(up, down)}, 0, options);
    flat_ = {};
    if (left || right)
        flat_ = body_.AddBox({middle(right, left), 0}, {length(right, left), 1}, 0, options);
}

void PhysicsCell::PhysicsUpdate() {
    if (pusherDirection_ == Vector2() || IsOn()) return;
    for (const physics::Shape& drop : world_.FindInBox(pos, {1, 1}, PhysicsLayers::drops))
        drop.GetBody().AddForce(pusherDirection_ * setup_.pusherForce);
}

Vector2 PhysicsCell::CalculatePushoutDir() const {
    static constexpr Coord searchDirections[] = {Coord::Left, Coord::Right, {-1, 1}, {1, 1},
                                                 Coord::Up,   {-1, -1},     {1, -1}, Coord::Down};
    for (const Coord direction : searchDirections)
        if (!grid_.CellIsOccupied(pos + direction)) return direction;
    return {};
}

void PhysicsCell::TryPushOut(WaterParticle& particle) {
    constexpr float pushoutSpeed = 0.75f;  // drop sizes per tick
    if (std::exchange(pushoutDirDirty_, false)) pushOutDir_ = CalculatePushoutDir();
    if (pushOutDir_ != Vector2())
        particle.Body().MoveTo(particle.Position() + pushOutDir_ * (particle.size * pushoutSpeed));
}

// ---------------------------------------------------------------- all cells
PhysicsCell* PhysicsCells::TryGetCell(Coord at) const {
    const int rows = cells_.Rows() + 2;
    const int column = at.x + 1, row = at.y + 1;
    if (column < 0 || column > cells_.Columns() + 1 || row < 0 || row >= rows) return nullptr;
    return physicsCells_[std::size_t(column * rows + row)].get();
}

void PhysicsCells::RebuildCells() {
    physicsCells_.clear();
    occupiedCells_ = PerCell<bool>(cells_);
    for (int x = -1; x <= cells_.Columns(); ++x)
        for (int y = -1; y <= cells_.Rows(); ++y) {
            PhysicsCell& made = *physicsCells_.emplace_back(std::make_unique<PhysicsCell>(
                world_, setup_, *this, Coord{x, y}, cells_.GetAll({x, y})));
            made.UpdateEnabledState();
            made.UpdateCollisionShape();
        }
}

void PhysicsCells::Update() {
    becameOccupied_.clear();
    bool changed = false;
    for (const auto& cell : physicsCells_) {
        const bool occupied = cell->UpdateEnabledState();
        if (occupied == CellIsOccupied(cell->pos)) continue;
        if (occupied) becameOccupied_.push_back(cell->pos);
        occupiedCells_.Set(cell->pos, occupied);
        changed = true;
    }
    if (changed) {
        for (const auto& cell : physicsCells_)
            if (cell->IsOn()) cell->UpdateCollisionShape();
        Changed.Raise();
    }
    for (const auto& cell : physicsCells_) cell->PhysicsUpdate();
    for (const Coord at : becameOccupied_) CellBecomeOccupied.Raise(at);
}
