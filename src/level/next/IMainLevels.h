// The player's place in the main levels, for other features.
#pragma once

struct IMainLevels {
    virtual ~IMainLevels() = default;
    virtual int GetFarthestUnlockedLevelIndex() const = 0;
    virtual int GetHumanNumberFromLevelIndex(int levelIndex) const = 0;
    virtual int MaxAvailableLevel() const = 0;
};
