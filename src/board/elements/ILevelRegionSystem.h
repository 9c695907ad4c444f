// The parts of a board that are played one after another. Not every board has this system.
#pragma once
#include "board/level/LevelRegions.h"

struct ILevelRegionSystem {
    virtual ~ILevelRegionSystem() = default;
    virtual int NumRegions() const = 0;
    virtual int CurrentRegionIndex() const = 0;  // also the number of completed regions
    virtual const LevelRegion* ActiveRegion() const = 0;
    virtual const LevelRegion* LastRegion() const = 0;  // null without regions
};
