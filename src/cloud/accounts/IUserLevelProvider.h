// The player's progress, for modules that wait until there is something to lose.
#pragma once

struct IUserLevelProvider {
    virtual ~IUserLevelProvider() = default;
    virtual int GetFurthestUnlockedLevelHumanNumber() const = 0;
};
