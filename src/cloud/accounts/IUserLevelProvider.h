// How far the player has come, for those who wait until there is something to lose.
#pragma once

struct IUserLevelProvider {
    virtual ~IUserLevelProvider() = default;
    virtual int GetFurthestUnlockedLevelHumanNumber() const = 0;
};
