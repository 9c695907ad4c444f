// How much water each region needs before the next one opens.
#pragma once

class PhysicsSystem;
struct ILevelRegionSystem;

class WaterRegionsControl {
public:
    explicit WaterRegionsControl(PhysicsSystem& physicsSystem);

    void Update();
    // Negative if there is more than enough.
    int WaterLeftToProgressRegion() const { return waterLeftToProgressRegion_; }
    bool CurrentRegionGoalComplete() const { return currentRegionGoalComplete_; }

private:
    PhysicsSystem& physicsSystem_;
    const ILevelRegionSystem* const regionSystem_;
    int waterLeftToProgressRegion_ = 0;
    bool currentRegionGoalComplete_ = false;
};
