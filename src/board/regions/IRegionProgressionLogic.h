// What else has to be done before the next region opens: see LevelRegionSystem.
#pragma once

struct LevelRegion;

struct IRegionProgressionLogic {
    virtual ~IRegionProgressionLogic() = default;
    virtual bool CanAdvanceRegion(const LevelRegion& currentRegion) const = 0;
};
