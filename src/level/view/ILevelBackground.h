// The view behind the levels. It stands from the first level to the last one of a visit.
#pragma once
#include "foundation/fibers/routine.h"

class LevelPlayingContext;
struct IGameViewContentAssets;

struct ILevelBackground {
    virtual ~ILevelBackground() = default;
    virtual bool HasBackground() const = 0;
    virtual bool DoesCurentBackgroundRequireResetting() const = 0;
    // Does nothing while one stands. Without assets it is empty.
    virtual void CreateAndShowBackground(IGameViewContentAssets* assets) = 0;
    virtual void UpdateVisuals(const LevelPlayingContext& context) = 0;  // for each level anew
    virtual Routine RemoveBackground(bool animate, bool waitForViewToDestroy) = 0;
    virtual Routine WaitUntilFullyLoaded() = 0;
};
