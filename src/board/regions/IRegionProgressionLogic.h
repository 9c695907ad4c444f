// Lets a system keep a region open until something is done, see LevelRegionSystem.
#pragma once

struct LevelRegion;

struct IRegionProgressionLogic {
    virtual ~IRegionProgressionLogic() = default;
    virtual bool CanAdvanceRegion(const LevelRegion& currentRegion) const = 0;
};
