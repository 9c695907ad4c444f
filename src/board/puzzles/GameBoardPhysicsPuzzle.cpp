#include "GameBoardPhysicsPuzzle.h"

#include "board/physics/PhysicsLayers.h"
#include "board/physics/PhysicsSystem.h"
#include "foundation/collections/contains.h"

static Vector2 MiddleOf(const Piece& piece) {
    const auto* const layout = piece.GetState<StaticMultiCellState>();
    return layout ? layout->CalculateCentroid() : Vector2(piece.Cell()->coord);
}

GameBoardPhysicsPuzzle::GameBoardPhysicsPuzzle(const PhysicsPuzzleTemplate& kind, Piece& piece,
                                               PhysicsSystem& physics)
    : kind_(kind),
      piece_(piece),
      physics_(physics),
      state_(*piece.GetState<PhysicsPuzzleState>()),
      layout_(piece.GetState<StaticMultiCellState>()),
      centre_(MiddleOf(piece)) {
    physics.WaterSimulation()->AddExpectedWater(kind.startingWaterCount);
}

bool GameBoardPhysicsPuzzle::Covers(Coord at) const {
    const Cell* const cell = physics_.GameBoard().Cells().Get(at, CellsFilter::OnlyEnabledCells);
    return cell && (layout_ ? layout_->IsOccupyingCell(*cell) : piece_.Cell() == cell);
}

// Builds the walls from boxes, with a disc at each corner.
physics::Body GameBoardPhysicsPuzzle::AddWalls(physics::Moves moves) {
    physics::Body body = physics_.World().Add({.moves = moves, .position = centre_, .owner = this});
    for (const PuzzleWall& wall : kind_.walls) {
        const physics::ShapeOptions options{
            .friction = 0, .reportsTouches = wall.slowsWater, .layers = PhysicsLayers::puzzles};
        for (const Vector2 point : wall.points) body.AddCircle(point, wall.width / 2, options);
        for (std::size_t i = 1; i < wall.points.size(); ++i) {
            const Vector2 from = wall.points[i - 1], way = wall.points[i] - from;
            body.AddBox(from + way / 2, {Length(way), wall.width}, physics::AngleOf(way), options);
        }
    }
    return body;
}

// ---------------------------------------------------------------- a tick
void GameBoardPhysicsPuzzle::Tick(const std::optional<Vector2>& finger) {
    if (!SpawnWaterWhenDue()) return;
    SlowWaterOnContact();
    if (state_.puzzleComplete) return EndTouch();
    TestCompletion();
    HandleTouch(finger);
}

bool GameBoardPhysicsPuzzle::IsPreparing() const {
    return !state_.puzzleComplete && piece_.Cell() && !piece_.Cell()->IsDisabled() &&
           warmUpDelay_ > 0;
}

bool GameBoardPhysicsPuzzle::SpawnWaterWhenDue() {
    if (spawnDelay_ < 1) return true;
    if (--spawnDelay_ > 0) return false;
    WaterSimulation& water = *physics_.WaterSimulation();
    water.AddExpectedWater(-kind_.startingWaterCount);
    water.SpawnStartingWater(centre_ + kind_.startingWaterArea.centre, kind_.startingWaterCount,
                             kind_.startingWaterArea.radius);
    return false;
}

// The water starts to move bit by bit. The puzzle can't be solved before all of it is moving.
void GameBoardPhysicsPuzzle::TestCompletion() {
    if (warmUpDelay_ > 0) return void(--warmUpDelay_);
    if (!physics_.WaterSimulation()->HasStartedAllDrops()) return;
    const auto water = FindWaterInPlayArea();
    for (WaterParticle* const drop : water) drop->ClampVelocity(kind_.clampWaterVel);
    state_.puzzleComplete = water.empty();
}

RecycledList<WaterParticle*> GameBoardPhysicsPuzzle::FindWaterInPlayArea() const {
    const PuzzleArea& area = kind_.playArea;
    WaterSimulation& water = *physics_.WaterSimulation();
    return area.radius > 0 ? water.FindInCircle(centre_ + area.centre, area.radius)
                           : water.FindInBox(centre_ + area.centre, area.size);
}

void GameBoardPhysicsPuzzle::SlowWaterOnContact() const {
    for (const physics::Touch& touch : physics_.World().NewTouches()) {
        auto* const drop = dynamic_cast<WaterParticle*>(touch.other.GetOwner());
        if (drop && touch.reporter.GetOwner() == this)
            drop->Body().SetVelocity(drop->Body().Velocity() / 2);
    }
}
