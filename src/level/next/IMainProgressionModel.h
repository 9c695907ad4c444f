// The player's progress in the main levels: the number of completed levels. Until old levels are
// repeated, it's also the index of the next one.
#pragma once
#include "foundation/events/event.h"

struct IMainProgressionModel {
    virtual ~IMainProgressionModel() = default;
    virtual int GetProgress() const = 0;

    // Both are raised each time the progress is set, even to the same value. During the first one,
    // GetProgress still returns the old value. After a merge with another device's progress, only
    // the second one is raised.
    Event<int> ProgressWillChangeTo;
    Event<> ProgressChanged;
};

struct IMainProgressionModelWriter : IMainProgressionModel {
    // To jump to a level, first call SetMainLevelDatabaseReachedIndex (IEndOfContentLevels.h) with
    // the same value, otherwise the play button starts another level.
    virtual void SetProgress(int progress) = 0;
};
