#pragma once

struct ILevelAttemptsTracker {
    virtual ~ILevelAttemptsTracker() = default;
    // The number of attempts that have ended without a win since the main progress last changed.
    virtual int GetAttemptsAtLatestLevel() const = 0;
};
