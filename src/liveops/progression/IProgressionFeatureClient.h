// What a feature that opens at a level does itself. Only what it needs it has to answer.
#pragma once
#include "foundation/fibers/routine.h"

class LevelPlayingContext;

struct IProgressionFeatureClient {
    virtual ~IProgressionFeatureClient() = default;

    virtual void OnFeatureActivated() {}  // a run has begun
    // Asked when the main screen is back: it is over before its time.
    virtual bool ShouldDeactivateFeatureEarly() { return false; }

    virtual Routine FeatureButtonFlow() = 0;  // a press, after the views that come by themselves
    // The same on the main screen. After an early end it comes once more, without a run.
    virtual Routine FeatureMainPlacementFlow() { return {}; }
    virtual Routine FeatureDeactivatedFromPlacementFlow() { return {}; }  // before a run ends
    virtual bool CanDeactivateFromPlacementFlow() { return true; }        // it may end right now

    // Of each level that is played, also while the feature is off.
    virtual void OnLevelLost(const LevelPlayingContext&) {}  // or left
    virtual void OnLevelWon(const LevelPlayingContext&) {}
};
