// How far the player has come in the main levels: so many are completed, and the next one has this
// index.
#pragma once
#include "foundation/events/event.h"

struct IMainProgressionModel {
    virtual ~IMainProgressionModel() = default;
    virtual int GetProgress() const = 0;

    // Both come with each write, also of the same value. In the first one the old value still
    // stands.
    Event<int> ProgressWillChangeTo;
    Event<> ProgressChanged;
};

struct IMainProgressionModelWriter : IMainProgressionModel {
    virtual void SetProgress(int progress) = 0;
};
