/*
 * Owns the drops and runs the water's tick. First water enters, leaves and changes places through
 * taps, drains, pipes and portals; then the cells are counted again from the drops that are left,
 * and the grid works out its resistances from that. Other lists hold plain pointers to the drops,
 * so a drop has to be removed through RemoveWater or one of the methods that call it. The counters
 * are kept apart from the drops: collected water still belongs to the level's total, while
 * despawned water is taken off it.
 */
#include "WaterSimulation.h"

#include "CollectWaterGoalLogic.h"
#include "PhysicsLayers.h"
#include "PhysicsPieces.h"
#include "PhysicsSettings.h"
#include "PhysicsSystem.h"
#include "board/goals/IGoalsTracker.h"
#include "board/level/LevelRegions.h"
#include "board/model/Directions.h"
#include "board/systems/BoardTime.h"
#include "foundation/files/hash.h"
#include "foundation/random/random.h"

#include <algorithm>

static const IGoalData* FindWaterGoal(const IGameBoard& board) {
    const auto* const goals = board.GetSystem<IGoalsTracker>();
    return goals ? goals->FindGoalData<CollectWaterGoalLogic>() : nullptr;
}

// Members are initialised in the order of the header, so setup_ is ready when grid_ takes it. The
// two connections capture this. They are declared last and therefore destroyed first.
WaterSimulation::WaterSimulation(PhysicsSystem& physicsSystem)
    : physicsSystem_(physicsSystem),
      setup_(physicsSystem.PhysicsThemeSetup()),
      random_(physicsSystem.GameBoard().CreateRandom()),
      waterGoal_(FindWaterGoal(physicsSystem.GameBoard())),
      grid_(*physicsSystem.PhysicsCells(), setup_),
      pipes_(physicsSystem),
      waterPortals_(physicsSystem),
      becameOccupied_(physicsSystem.PhysicsCells()->CellBecomeOccupied.Connect(
          [this](Coord cell) { PhysicsCellsOnCellBecomeOccupied(cell); })),
      wallsChanged_(physicsSystem.PhysicsCells()->Changed.Connect([this] { ResetChangeTimer(); })) {
}

// Defined here because the header only declares IRandom, and its unique_ptr needs the full type to
// delete it.
WaterSimulation::~WaterSimulation() = default;

// Replaces the level's water pieces with drops.
void WaterSimulation::Build() {
    constexpr float halfWidth = 0.4f;
    Pieces& pieces = physicsSystem_.GameBoard().Pieces();
    // The pieces are removed only at the end, so that neither this loop nor BuildPipes walks
    // through a list that is changing.
    std::vector<Piece*> becomesDrops;
    for (Piece& piece : pieces.IteratePieces(CellsFilter::AllCells)) {
        if (!piece.Cell()) continue;
        const Cell& cell = *piece.Cell();
        if (piece.Has<WaterSpawner>())
            spawnPoints_.push_back(std::make_unique<WaterSpawnPoint>(
                cell, physicsSystem_.PhysicsLevelSettings(), setup_));
        if (piece.Has<WaterCollector>())
            collectionPoints_.push_back(std::make_unique<WaterCollectionPoint>(cell.coord));
        if (!piece.Has<Water>()) continue;
        SpawnStartingWater(cell.coord, setup_.startingWaterPerPiece, halfWidth);
        becomesDrops.push_back(&piece);
    }
    pipes_.BuildPipes();
    for (Piece* const piece : becomesDrops) pieces.Remove(*piece);
}

// With 40 drops at the start, two taps of 30 each and 10 despawned drops, this is 90. Drops in
// pipes and collected drops stay included, so the total doesn't shrink as the goal gets closer.
int WaterSimulation::MaxPossibleWaterCount() const {
    const int perSpawnPoint = physicsSystem_.PhysicsLevelSettings().waterPerSpawnPoint;
    return startingWaterCount_ + expectedWater_ + perSpawnPoint * int(spawnPoints_.size()) -
           despawnedWaterCount_;
}

// ---------------------------------------------------------------- a tick
void WaterSimulation::Update() {
    secondsSinceChange_ += BoardTime::DeltaTime();
    // Stays true once it is set, even if the goal were to report otherwise later.
    goalComplete_ |= waterGoal_ && waterGoal_->IsGoalComplete();
    if (!physicsSystem_.PauseSpawning() && !goalComplete_)
        for (const auto& point : spawnPoints_) point->Update(*this);
    for (const auto& point : collectionPoints_) point->PhysicsUpdate(*this);
    StartDelayedBodies();
    pipes_.PhysicsUpdate();
    waterPortals_.PhysicsUpdate();
    // Comes after the pipes, so drops that they let out in this tick are caught too, and before
    // the count, so that removed drops no longer occupy cells.
    if (goalComplete_) CleanUp();
    RefreshOccupiedCells();
    grid_.UpdateResistances();
    StopTrembling();
    // The water that is still to be had. If 90 drops are possible and 3 are collected, it falls to
    // 87, and that change restarts the timer that IsBusy and StopTrembling read.
    const int amount =
        MaxPossibleWaterCount() - collectedWater_ - pipes_.RegionBlockedStoredWater();
    if (std::exchange(lastAmount_, amount) != amount) ResetChangeTimer();
}

// Starts the waiting drops over several ticks. If they all started at once in the same place, they
// would fly apart.
void WaterSimulation::StartDelayedBodies() {
    auto& waiting = delayedSimulatedBodies_;
    // Runs backwards, since erasing an entry only shifts those behind it. The last entry always
    // starts, so at least one drop is released per tick and the list is sure to empty. The random
    // stride skips some of the others.
    for (int i = int(waiting.size()) - 1; i >= 0; i -= 1 + random_->Range(0, 2)) {
        waiting[std::size_t(i)]->Body().SetEnabled(true);
        waiting.erase(waiting.begin() + i);
    }
}

void WaterSimulation::CleanUp() {
    if (!physicsSystem_.PhysicsLevelSettings().destroyWaterOnGoalCompletion) return;
    // CollectWater takes the last drop out of the list, which ends the loop. Listeners get two
    // events for each drop: first the complete removal, then the collection.
    while (!waterParticles_.empty()) {
        WaterParticle& last = *waterParticles_.back();
        OnWaterParticleCompleteRemoval.Raise(last);
        CollectWater(last);
    }
}

void WaterSimulation::RefreshOccupiedCells() {
    grid_.StartCounting();
    isMoving_ = false;
    maxSpeed_ = 0;
    for (const PhysicsWaterPipe& pipe : pipes_.All())
        if (pipe.HasPendingWater() && pipe.ExitCell()) grid_.Hold(pipe.ExitCell()->coord);
    // An unfinished tap keeps its cell, even if no drop is in it. Once the goal is complete, taps
    // add nothing more and let go of their cells.
    if (!goalComplete_)
        for (const auto& point : spawnPoints_)
            if (!point->IsFinished()) grid_.Hold(point->Pos());
    for (const auto& particle : waterParticles_) {
        // A gliding drop already counts for its target, not for the cells it passes through. Its
        // speed isn't measured, so isMoving_ is set by hand.
        if (particle->IsBeingDisplaced()) {
            grid_.MarkOccupied(particle->currentCell);
            particle->UpdateDisplacement();
            isMoving_ = true;
        } else {
            FindCellOf(*particle);
        }
    }
}

// Stops drops that only tremble. In a full vat, they would do so for ever. Falling drops aren't
// affected, because they're too fast after a few ticks.
void WaterSimulation::StopTrembling() {
    constexpr float tremor = 0.6f, patience = 1;
    constexpr int ticksUntilRest = 10;
    // Ten calm ticks in a row are needed. One drop at speed 0.6 or more, or a change within the
    // last second, sets the count back to 0.
    calmTicks_ = maxSpeed_ < tremor && secondsSinceChange_ > patience ? calmTicks_ + 1 : 0;
    // At a top speed of 0 there is nothing to stop.
    if (calmTicks_ < ticksUntilRest || maxSpeed_ == 0) return;
    for (const auto& particle : waterParticles_) particle->Body().Sleep();
}

void WaterSimulation::FindCellOf(WaterParticle& particle) {
    const Coord at = NearestCell(particle.Position());
    PhysicsCells& walls = *physicsSystem_.PhysicsCells();
    // currentCell keeps its last value inside the board, which is where the search for a way back
    // begins.
    if (!walls.Grid().IsInBounds(at)) return FreeStuckParticle(particle);
    particle.currentCell = at;
    // Comes before the speed is read, so that a push which changes the velocity counts in this
    // tick.
    if (walls.CellIsOccupied(at)) walls.TryGetCell(at)->TryPushOut(particle);
    const float speed = Length(particle.Body().Velocity());
    const bool isFast = speed > setup_.minVelocityToResistCrush;
    maxSpeed_ = std::max(maxSpeed_, speed);
    isMoving_ |= isFast;
    grid_.CountParticle(at, isFast);
}

// A drop that is pressed into the wall around the board would be lost for all goals.
void WaterSimulation::FreeStuckParticle(WaterParticle& particle) {
    // A cell chosen by the grid is preferred. Failing that, the drop goes back to the middle of
    // its last cell, if that is unoccupied. If neither works, the drop is still out of bounds in
    // the next tick and gets another try.
    TryDisplaceParticle(particle);
    if (!particle.IsBeingDisplaced() &&
        !physicsSystem_.PhysicsCells()->CellIsOccupied(particle.currentCell))
        particle.Displace(particle.currentCell);
}

void WaterSimulation::TryDisplaceParticle(WaterParticle& particle) {
    Coord target;
    if (grid_.FindDisplacementTarget(particle.currentCell, target)) particle.Displace(target);
}

void WaterSimulation::PhysicsCellsOnCellBecomeOccupied(Coord cell) {
    // Goes by the cell noted in the last count. A drop that is gliding to this cell matches too
    // and is sent on to a new target.
    for (const auto& particle : waterParticles_)
        if (particle->currentCell == cell) TryDisplaceParticle(*particle);
}

// ---------------------------------------------------------------- adding water
bool WaterSimulation::RaycastForWater(Vector2 position) const {
    // The probe is only a tenth of the smallest drop's size, so a place can pass as free although
    // the new drop will overlap its neighbours.
    return !physicsSystem_.World().IsFree(position, setup_.waterParticleSizeMin * 0.1f);
}

bool WaterSimulation::TrySpawnWater(Vector2 position) {
    // The upper limit applies only here. ForceSpawnWater goes past it.
    if (CurrentWaterCount() >= setup_.maxWaterParticles || RaycastForWater(position)) return false;
    ForceSpawnWater(position);
    return true;
}

// Adds to none of the amounts, so the caller has to account for the drop, as SpawnStartingWater
// does. The reference stays valid while the list grows, because the list holds pointers.
WaterParticle& WaterSimulation::ForceSpawnWater(Vector2 position) {
    const float size =
        random_->RangeFloat(setup_.waterParticleSizeMin, setup_.waterParticleSizeMax);
    return *waterParticles_.emplace_back(std::make_unique<WaterParticle>(
        physicsSystem_.World(), position, size, setup_, nextNumber_++));
}

// The radius is half the side of a square: with 0.4, both x and y lie between -0.4 and 0.4 around
// pos. The drops may overlap, so they are disabled until StartDelayedBodies releases them.
void WaterSimulation::SpawnStartingWater(Vector2 pos, int count, float radius) {
    for (int i = 0; i < count; ++i) {
        const float x = random_->RangeFloat(-radius, radius);
        const float y = random_->RangeFloat(-radius, radius);
        WaterParticle& made = ForceSpawnWater(pos + Vector2{x, y});
        made.Body().SetEnabled(false);
        delayedSimulatedBodies_.push_back(&made);
    }
    startingWaterCount_ += count;
}

// ---------------------------------------------------------------- removing water
void WaterSimulation::RemoveWater(WaterParticle& particle) {
    // Must come before the drop is destroyed, or StartDelayedBodies would later use a dangling
    // pointer.
    std::erase(delayedSimulatedBodies_, &particle);
    const auto held = std::ranges::find_if(
        waterParticles_, [&](const auto& known) { return known.get() == &particle; });
    // Destroys the drop, so the caller's reference is dead from here on. The others keep their
    // order, on which the digest depends.
    if (held != waterParticles_.end()) waterParticles_.erase(held);
}

// Listeners already see the new count, while the drop is still alive.
void WaterSimulation::CollectWater(WaterParticle& particle) {
    ++collectedWater_;
    OnWaterParticleCollected.Raise(particle);
    RemoveWater(particle);
}

void WaterSimulation::DeSpawnWater(WaterParticle& particle) {
    ++despawnedWaterCount_;
    RemoveWater(particle);
}

void WaterSimulation::RemoveWaterFromRegion(const LevelRegion& region) {
    // Runs backwards because DeSpawnWater erases entry i, which shifts only drops that were
    // already checked. The test comes before the decrement takes effect, so an empty list is fine
    // with the unsigned index.
    for (std::size_t i = waterParticles_.size(); i-- > 0;) {
        WaterParticle& particle = *waterParticles_[i];
        if (!region.Contains(particle.currentCell)) continue;
        OnWaterParticleCompleteRemoval.Raise(particle);
        DeSpawnWater(particle);
    }
}

// ---------------------------------------------------------------- finding water
static RecycledList<WaterParticle*> DropsOf(const std::vector<physics::Shape>& shapes) {
    // FromShape casts without a check, so the shapes must come from a query for the layer of the
    // drops. The result is a list of its own, so callers may remove drops while they go through
    // it.
    RecycledList<WaterParticle*> drops;
    for (const physics::Shape& shape : shapes) drops.push_back(&WaterParticle::FromShape(shape));
    return drops;
}

RecycledList<WaterParticle*> WaterSimulation::FindInBox(Vector2 centre, Vector2 size) {
    constexpr std::size_t most = 100;
    auto drops = DropsOf(physicsSystem_.World().FindInBox(centre, size, PhysicsLayers::drops));
    if (drops.size() > most) drops.resize(most);
    return drops;
}

RecycledList<WaterParticle*> WaterSimulation::FindInCircle(Vector2 centre, float radius) {
    return DropsOf(physicsSystem_.World().FindInCircle(centre, radius, PhysicsLayers::drops));
}

template <class Point>
static Point* FindAt(const std::vector<std::unique_ptr<Point>>& points, Coord at) {
    const auto found =
        std::ranges::find_if(points, [at](const auto& point) { return point->Pos() == at; });
    return found == points.end() ? nullptr : found->get();
}

WaterCollectionPoint* WaterSimulation::TryFindCollectionPoint(Coord at) {
    return FindAt(collectionPoints_, at);
}

WaterSpawnPoint* WaterSimulation::TryFindSpawnPoint(Coord at) { return FindAt(spawnPoints_, at); }

// ---------------------------------------------------------------- state
bool WaterSimulation::IsBusy() const {
    constexpr float patience = 4;  // seconds since water was added, removed, pushed or let through
    const auto isRunning = [](const auto& point) { return point->IsRunning(); };
    // Taps that are paused or no longer needed can't keep the board busy.
    if (!physicsSystem_.PauseSpawning() && !goalComplete_ &&
        std::ranges::any_of(spawnPoints_, isRunning))
        return true;
    // Waiting drops count however long ago the last change was. Otherwise both are needed: 3
    // seconds after a change, moving water is still busy; after 4 seconds it isn't, even if it
    // goes on flowing.
    return !HasStartedAllDrops() ||
           (secondsSinceChange_ < patience && (isMoving_ || grid_.IsResistanceFalling()));
}

std::string WaterSimulation::Digest() const {
    // Values go in as their raw bytes, so the smallest difference in a position or velocity gives
    // another hash, and so does another order of the drops.
    std::string bytes;
    const auto add = [&bytes](const auto& value) {
        bytes.append(reinterpret_cast<const char*>(&value), sizeof value);
    };
    for (const auto& particle : waterParticles_) {
        add(particle->number);
        add(particle->Position());
        add(particle->Body().Velocity());
    }
    for (const int amount : {startingWaterCount_, collectedWater_, despawnedWaterCount_})
        add(amount);
    for (const PhysicsWaterPipe& pipe : pipes_.All()) add(pipe.StoredWater());
    for (const Cell& cell : physicsSystem_.GameBoard().Cells().Iterate(CellsFilter::AllCells))
        add(grid_.WaterResistance(cell.coord));
    return ToHex(ComputeHash(HashKind::Md5, bytes));
}
