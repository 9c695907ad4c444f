#pragma once

struct ILevelAttemptsTracker {
    virtual ~ILevelAttemptsTracker() = default;
    // So many visits have ended without a win since the main progress last moved.
    virtual int GetAttemptsAtLatestLevel() const = 0;
};
