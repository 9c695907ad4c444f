// The player's level. Backups need it, because they only start at a certain level.
#pragma once

struct IUserLevelProvider {
    virtual ~IUserLevelProvider() = default;
    virtual int GetFurthestUnlockedLevelHumanNumber() const = 0;
};
