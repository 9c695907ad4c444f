/*
 * Lets water into the board and out of it. A tap waits for its warm-up and for its cell to open,
 * then makes drops at a fixed rate until its share is used up. A drain collects the drops in a
 * thin box near the lower edge of its cell. Both leave the creating, removing and counting of
 * drops to the simulation.
 */
#include "WaterSources.h"

#include "PhysicsSettings.h"
#include "WaterSimulation.h"
#include "board/level/PhysicsLevelFeatureData.h"
#include "board/systems/BoardTime.h"

#include <cmath>

// The spot swings along an arc: from 0.55 above the middle of the cell at x = 0 down to 0.35 at x
// = 0.2 and x = -0.2. A new drop thus rarely meets the one before it.
Vector2 WanderingSpot::Next(Vector2 cell) {
    offsetCounter_ += step;
    return cell + Vector2{0.2f * sinf(offsetCounter_), 0.45f + 0.1f * cosf(2 * offsetCounter_)};
}

// ---------------------------------------------------------------- taps
WaterSpawnPoint::WaterSpawnPoint(const Cell& cell, const PhysicsLevelFeatureData& settings,
                                 const PhysicsThemeSetup& themeSetup)
    : cell_(cell), settings_(settings), themeSetup_(themeSetup) {}

bool WaterSpawnPoint::IsFinished() const { return spawnedCount_ >= settings_.waterPerSpawnPoint; }

// A tap that has been blocked for half a second no longer counts as running, but Update goes on
// trying.
bool WaterSpawnPoint::IsRunning() const {
    constexpr float patience = 0.5f;
    return !IsFinished() && !cell_.IsDisabled() && secondsBlocked_ < patience;
}

// If there is no room for a drop, the next attempt still has to wait its full time.
void WaterSpawnPoint::Update(WaterSimulation& simulation) {
    const float dt = BoardTime::DeltaTime();
    if (warmUp_ > 0) return void(warmUp_ -= dt);
    // Both timers stand still until then, so no time is saved up for a burst of drops.
    if (!enabled_) return void(enabled_ = !cell_.IsDisabled());
    if (IsFinished()) return;
    secondsBlocked_ += dt;
    spawnTimer_ += dt;
    bool spawned = false;
    while (spawnTimer_ >= 0 && !IsFinished()) {
        spawnTimer_ -= 1 / themeSetup_.waterSpawnPointRate;
        spawned |= TrySpawn(simulation);
    }
    if (!spawned) return;
    secondsBlocked_ = 0;
    OnSpawnWater.Raise();
}

bool WaterSpawnPoint::TrySpawn(WaterSimulation& simulation) {
    if (!simulation.TrySpawnWater(spot_.Next(Pos()))) return false;
    ++spawnedCount_;
    return true;
}

// ---------------------------------------------------------------- drains
void WaterCollectionPoint::PhysicsUpdate(WaterSimulation& simulation) {
    const auto swallowed = simulation.FindInBox(Vector2(pos_) + Vector2{0, -0.45f}, {0.7f, 0.1f});
    for (WaterParticle* const drop : swallowed) simulation.CollectWater(*drop);
    // The pointers are dead by now. Only the length of the list may still be used.
    if (!swallowed.empty()) OnCollectWater.Raise();
}
