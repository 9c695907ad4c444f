// The parts of a board that are played one after another.
#pragma once
#include "board/level/LevelRegions.h"

struct ILevelRegionSystem {
    virtual ~ILevelRegionSystem() = default;
    virtual int NumRegions() const = 0;
    // The regions before this one are complete. -1 on boards without regions.
    virtual int CurrentRegionIndex() const = 0;
    virtual const LevelRegion* ActiveRegion() const = 0;
    virtual const LevelRegion* LastRegion() const = 0;  // null without regions
};
