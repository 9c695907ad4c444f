// Shuffles the pieces of a board so that the player has a move again.
#pragma once
#include "foundation/events/event.h"

struct IShuffleSystem {
    virtual ~IShuffleSystem() = default;
    virtual void DoShuffle() = 0;  // as soon as the board is stable

    Event<> OnShuffleMadeChanges;  // also raised in each tick until all pieces have arrived
    Event<> StartedWithoutMoves;   // a shuffle has started because the player had no move
};
