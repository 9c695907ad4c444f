#include "WaterRegionsControl.h"

#include "CollectWaterGoalLogic.h"
#include "PhysicsSystem.h"
#include "board/elements/ILevelRegionSystem.h"
#include "board/level/PhysicsLevelFeatureData.h"

WaterRegionsControl::WaterRegionsControl(PhysicsSystem& physicsSystem)
    : physicsSystem_(physicsSystem),
      regionSystem_(physicsSystem.GameBoard().GetSystem<ILevelRegionSystem>()) {}

// Compares all the water that was collected since the start of the level with the region's goal.
// Water that waits in pipes for the next region counts too.
void WaterRegionsControl::Update() {
    waterLeftToProgressRegion_ = 0;
    currentRegionGoalComplete_ = !regionSystem_ || regionSystem_->NumRegions() < 2;
    if (currentRegionGoalComplete_) return;
    const PhysicsLevelFeatureData& settings = physicsSystem_.PhysicsLevelSettings();
    const auto& goals = settings.waterRegionProgressGoals;
    const int region = regionSystem_->CurrentRegionIndex();
    if (region < 0 || region >= int(goals.size())) return;
    WaterSimulation& water = *physicsSystem_.WaterSimulation();
    const int target = PercentOf(water.MaxPossibleWaterCount(), goals[std::size_t(region)]);
    const int reached = water.CollectedWater() + water.Pipes().RegionBlockedStoredWater();
    waterLeftToProgressRegion_ = target - reached;
    currentRegionGoalComplete_ = reached >= target;
    if (currentRegionGoalComplete_ && settings.destroyWaterInCompletedRegion)
        water.RemoveWaterFromRegion(*regionSystem_->ActiveRegion());
}
