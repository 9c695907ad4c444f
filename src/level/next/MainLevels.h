/*
 * Answers questions about main levels straight from the progress model and the level database, and
 * keeps no copies that could go stale.
 */
#pragma once
#include "IMainLevels.h"
#include "IMainProgressionModel.h"
#include "level/databases/LevelTracks.h"

class MainLevels : public IMainLevels {
public:
    MainLevels(IMainProgressionModel& mainProgression,
               ILumoraMainLevelDatabaseGetter& databaseGetter)
        : mainProgression_(mainProgression), databaseGetter_(databaseGetter) {}

    /* The number of levels won is also the index of the next one: after 5 wins it's index 5, level
       6. */
    int GetFarthestUnlockedLevelIndex() const override { return mainProgression_.GetProgress(); }
    int GetHumanNumberFromLevelIndex(int levelIndex) const override { return levelIndex + 1; }
    int MaxAvailableLevel() const override { return databaseGetter_.Get().NumAvailable(); }

private:
    IMainProgressionModel& mainProgression_;
    ILumoraMainLevelDatabaseGetter& databaseGetter_;
};
