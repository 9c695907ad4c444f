// What a won level brings to the event that collects, and what that pays for it.
#pragma once

struct GameItemId;

struct ICollectionEventRewards {
    virtual ~ICollectionEventRewards() = default;
    // In the frame in which the level pays: counts what was collected, and grants the steps that
    // it fills. Notes tell the screen after the feast of it.
    virtual void Give() = 0;
    // How much of an item that was: counters show it later.
    virtual int AmountToShow(const GameItemId& item) const = 0;
    // When the level has paid all the rest: the notes count up from there.
    virtual void CountFromNow() = 0;
};
