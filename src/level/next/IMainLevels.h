// The number of the level that the player has reached, as other modules ask for it.
#pragma once

struct IMainLevels {
    virtual ~IMainLevels() = default;
    virtual int GetFarthestUnlockedLevelIndex() const = 0;
    virtual int GetHumanNumberFromLevelIndex(int levelIndex) const = 0;
    virtual int MaxAvailableLevel() const = 0;
};
