// The number of the level that the player has reached, as other modules ask for it.
#pragma once
#include "IMainProgressionModel.h"
#include "level/databases/ILevelAssetDatabase.h"

struct IMainLevels {
    virtual ~IMainLevels() = default;
    virtual int GetFarthestUnlockedLevelIndex() const = 0;
    virtual int GetHumanNumberFromLevelIndex(int levelIndex) const = 0;
    virtual int MaxAvailableLevel() const = 0;
};

class MainLevels : public IMainLevels {
public:
    MainLevels(IMainProgressionModel& mainProgression, ILevelAssetDatabaseGetter& databaseGetter)
        : mainProgression_(mainProgression), databaseGetter_(databaseGetter) {}

    int GetFarthestUnlockedLevelIndex() const override { return mainProgression_.GetProgress(); }
    int GetHumanNumberFromLevelIndex(int levelIndex) const override { return levelIndex + 1; }
    int MaxAvailableLevel() const override { return databaseGetter_.Get("main").NumAvailable(); }

private:
    IMainProgressionModel& mainProgression_;
    ILevelAssetDatabaseGetter& databaseGetter_;
};
