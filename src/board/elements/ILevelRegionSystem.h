// The parts of a board that are played one after another. Boards may have none.
#pragma once
#include "board/level/LevelRegions.h"

struct ILevelRegionSystem {
    virtual ~ILevelRegionSystem() = default;
    virtual int NumRegions() const = 0;
    virtual int CurrentRegionIndex() const = 0;  // as many are completed
    virtual const LevelRegion* ActiveRegion() const = 0;
    virtual const LevelRegion* LastRegion() const = 0;  // none without regions
};
