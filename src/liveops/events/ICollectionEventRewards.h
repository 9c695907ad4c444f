// After a level is won, adds the collected pieces to the event, and grants what the event pays for
// them.
#pragma once

struct GameItemId;

struct ICollectionEventRewards {
    virtual ~ICollectionEventRewards() = default;
    // Call this in the frame in which the level pays. Counts what was collected, grants the rewards
    // of the steps that this fills, and leaves notes for the screen after the level.
    virtual void Give() = 0;
    // The amount of an item that Give has granted, but the counters don't show yet.
    virtual int AmountToShow(const GameItemId& item) const = 0;
    // Call this when the level has paid everything else. Sets the amounts from which the counters
    // of the notes start.
    virtual void SetCounterStarts() = 0;
};
