// Implement this to define what a feature that opens at a level does. Only FeatureButtonFlow is
// required.
#pragma once
#include "foundation/fibers/routine.h"

class LevelPlayingContext;

struct IProgressionFeatureClient {
    virtual ~IProgressionFeatureClient() = default;

    virtual void OnFeatureActivated() {}  // a run has begun
    // Called on the main screen during a run. Returns true to end the run before its time is up.
    virtual bool ShouldDeactivateFeatureEarly() { return false; }

    virtual Routine FeatureButtonFlow() = 0;  // after a press, and after the intro and info views
    // Runs on the main screen during a run, after the intro and info views. After an early end, it
    // runs once more, without an active run.
    virtual Routine FeatureMainPlacementFlow() { co_return; }
    // Called on the main screen before a run ends, unless ShouldDeactivateFeatureEarly has ended
    // it.
    virtual Routine FeatureDeactivatedFromPlacementFlow() { co_return; }
    virtual bool CanDeactivateFromPlacementFlow() { return true; }  // true if the run may end now

    // Called for every level, even while the feature is off.
    virtual void OnLevelLost(const LevelPlayingContext&) {}  // or the player left it
    virtual void OnLevelWon(const LevelPlayingContext&) {}
};
