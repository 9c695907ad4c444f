// The view behind the levels. It stays open from one level to the next, unless the next one needs
// another background.
#pragma once
#include "foundation/fibers/routine.h"

class LevelPlayingContext;
struct IGameViewContentAssets;

struct ILevelBackground {
    virtual ~ILevelBackground() = default;
    virtual bool HasBackground() const = 0;
    virtual bool DoesCurentBackgroundRequireResetting() const = 0;
    // Does nothing if there is already a background. Without assets, the view is empty.
    virtual void CreateAndShowBackground(IGameViewContentAssets* assets) = 0;
    virtual void UpdateVisuals(const LevelPlayingContext& context) = 0;  // called for each level
    virtual Routine RemoveBackground(bool animate, bool waitForViewToDestroy) = 0;
    virtual Routine WaitUntilFullyLoaded() = 0;
};
