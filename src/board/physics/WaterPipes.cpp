/*
 * Takes water from one place of the board to another. A pipe destroys the drops it takes in, keeps
 * only their number, and makes new drops in the cell below when that is open and unoccupied. A
 * portal moves the same drop to a free destination instead. Both look for their drops with a box
 * query in each tick. The pipes also add up their stored water, split by whether the exit cell is
 * disabled, so that it isn't missing when the level's water is counted.
 */
#include "WaterPipes.h"

#include "PhysicsPieces.h"
#include "PhysicsSettings.h"
#include "PhysicsSystem.h"
#include "board/gravity/PortalSystem.h"
#include "board/level/Traits.h"
#include "board/systems/BoardTime.h"

#include <algorithm>
#include <numbers>

// ---------------------------------------------------------------- one pipe
void PhysicsWaterPipe::PhysicsUpdate(PhysicsSystem& physicsSystem,
                                     Event<WaterParticle&>& onWaterCollected) {
    // Taking in comes first, so a drop can enter and leave in the same tick.
    CollectEnteringWater(*physicsSystem.WaterSimulation(), onWaterCollected);
    if (exitCell_ && !exitCell_->IsDisabled() &&
        !physicsSystem.PhysicsCells()->CellIsOccupied(exitCell_->coord))
        SpawnExitWater(*physicsSystem.WaterSimulation(),
                       physicsSystem.PhysicsThemeSetup().waterSpawnPointRate);
}

// Takes water in even if none can get out.
void PhysicsWaterPipe::CollectEnteringWater(WaterSimulation& simulation,
                                            Event<WaterParticle&>& onWaterCollected) {
    for (WaterParticle* const drop :
         simulation.FindInBox(Vector2(pos_) + Vector2{0, 0.55f}, {0.7f, 0.1f})) {
        // Raised first, because both branches destroy the drop. Listeners must not keep the
        // reference.
        onWaterCollected.Raise(*drop);
        if (!exitCell_) {
            simulation.CollectWater(*drop);
        } else {
            // Not counted as collected, because this water can still come out again as a new drop.
            simulation.RemoveWater(*drop);
            ++storedWater_;
        }
    }
}

// Time also passes while the pipe is empty, so water that arrives later leaves as fast as there is
// room. Nothing moves during this loop, so once the spot has gone round twice without finding room,
// the rest of the time is skipped.
void PhysicsWaterPipe::SpawnExitWater(WaterSimulation& simulation, float rate) {
    // The path of the spot repeats after 2 pi, so two rounds take 4 pi / step tries. The 1 makes
    // up for the fraction that the cast cuts off.
    constexpr int triesOfTwoRounds = int(4 * std::numbers::pi_v<float> / WanderingSpot::step) + 1;
    spawnTimer_ += BoardTime::DeltaTime();
    for (int misses = 0; spawnTimer_ >= 0 && HasPendingWater();) {
        // A try costs its time whether it succeeds or not. At a rate of 10 with 0.25 s on the
        // timer, there are up to three tries, and -0.05 s is left.
        spawnTimer_ -= 1 / rate;
        if (simulation.TrySpawnWater(spot_.Next(exitCell_->coord))) {
            --storedWater_;
            misses = 0;
        } else if (++misses == triesOfTwoRounds) {
            spawnTimer_ = std::min(spawnTimer_, -1 / rate);
        }
    }
}

// ---------------------------------------------------------------- all pipes
void WaterPipes::BuildPipes() {
    IGameBoard& board = physicsSystem_.GameBoard();
    for (const Piece& piece : board.Pieces().IteratePieces(CellsFilter::AllCells)) {
        const Cell* const cell = piece.Cell();
        if (cell && piece.Has<WaterPipe>() && physicsSystem_.IsOpenAtStart(*cell))
            pipes_.emplace_back(cell->coord, board.Cells().GetAll(cell->coord + Coord::Down));
    }
}

void WaterPipes::PhysicsUpdate() {
    // Each pipe is added after its own update, so the sums include what it took in or let out in
    // this tick.
    regionBlockedStoredWater_ = storedWaterToExitInActiveRegion_ = 0;
    for (PhysicsWaterPipe& pipe : pipes_) {
        pipe.PhysicsUpdate(physicsSystem_, OnWaterCollected);
        (pipe.ExitIsRegionBlocked() ? regionBlockedStoredWater_
                                    : storedWaterToExitInActiveRegion_) += pipe.StoredWater();
    }
}

int WaterPipes::GetStoredWater(Coord pipeLocation) const {
    const auto pipe = std::ranges::find(pipes_, pipeLocation, &PhysicsWaterPipe::Pos);
    return pipe == pipes_.end() ? 0 : pipe->StoredWater();
}

bool WaterPipes::ShouldOccupyCell(Coord cell) const {
    return std::ranges::any_of(pipes_, [cell](const PhysicsWaterPipe& pipe) {
        return pipe.HasPendingWater() && pipe.ExitCell() && pipe.ExitCell()->coord == cell;
    });
}

// ---------------------------------------------------------------- portals
WaterPortals::WaterPortals(PhysicsSystem& physicsSystem)
    : physicsSystem_(physicsSystem),
      portalSystem_(physicsSystem.GameBoard().GetSystem<PortalSystem>()) {
    // The list then stays empty, so Send is never reached with a null system.
    if (!portalSystem_) return;
    for (const Cell& cell : physicsSystem.GameBoard().Cells().Iterate(CellsFilter::AllCells)) {
        const auto* const portal = cell.Traits().Get<CellTraitPortal>();
        if (portal && portal->portalType == PortalType::Source && physicsSystem.IsOpenAtStart(cell))
            portals_.push_back({portal->portalId, cell.coord});
    }
}

void WaterPortals::PhysicsUpdate() {
    for (const auto& [id, position] : portals_)
        for (WaterParticle* const drop : physicsSystem_.WaterSimulation()->FindInBox(
                 Vector2(position) + Vector2{0, -0.45f}, {0.9f, 0.15f}))
            Send(*drop, id);
}

// The drop keeps its speed. If no destination is free, it stays where it is.
void WaterPortals::Send(WaterParticle& drop, int portalId) {
    const auto* const destinations = portalSystem_->TryGetDestinations(portalId);
    if (!destinations) return;
    for (const Cell* const cell : *destinations) {
        const Vector2 spot = Vector2(cell->coord) + Vector2{0, 0.35f};
        if (physicsSystem_.PhysicsCells()->CellIsOccupied(cell->coord) ||
            physicsSystem_.WaterSimulation()->RaycastForWater(spot))
            continue;
        drop.Body().MoveTo(spot);
        break;
    }
    // Has to stay behind the loop, which still walks through the destinations. The new order is
    // for the next drop, so that the same cell isn't always tried first.
    portalSystem_->ShuffleDestinations(portalId);
}
