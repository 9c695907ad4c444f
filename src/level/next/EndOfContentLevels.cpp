/*
 * Turns the player's progress into a level of the database. A saved choice is used while it is
 * still a valid index. Otherwise ChooseLevel picks one, which is saved before it is returned, so
 * that later calls give the same level. MakeLevel then builds the result from the database entry.
 */
#include "EndOfContentLevels.h"

#include "IMainProgressionModel.h"
#include "board/level/LevelData.h"
#include "board/level/LevelProxy.h"
#include "level/databases/LevelLoop.h"
#include "level/databases/LevelMetaData.h"

#include <algorithm>

static EndOfContentLevelDTO MakeLevel(const ILevelAssetDatabase& database, int index,
                                      int playerLevelIndex) {
    const auto proxy = database.Get(index, "");
    EndOfContentLevelDTO level{proxy->LoadAsset(), index, nullptr};
    if (const LevelMetaData* const known = proxy->MetaData()) {
        level.levelType = known->levelType;
        level.difficulty = known->difficulty;
    }
    // The proxy gets the level's number, not its database index: with progress 150 and index 37 it
    // is 151.
    level.levelProxy = std::make_shared<LevelProxy>(level.levelAsset, index, playerLevelIndex + 1,
                                                    level.levelType, level.difficulty);
    return level;
}

std::optional<EndOfContentLevelDTO> EndOfContentLevels::GetNext() {
    const ILevelAssetDatabase& database = levelAssetDatabaseGetter_.Get();
    const int playerLevelIndex = mainProgression_.GetProgress();
    int index = reader_.GetNextLevelToPlayIndex();
    // Negative means that nothing is chosen; an index past the end can remain if the database has
    // shrunk.
    if (index < 0 || index >= database.NumAvailable()) {
        if (database.NumAvailable() == 0) return {};
        index = ChooseLevel(database, playerLevelIndex);
        // Goes straight to the writer, so this choice doesn't raise OnSetNextLevelToPlayIndex.
        writer_.SetNextLevelToPlayIndex(index);
    }
    return MakeLevel(database, index, playerLevelIndex);
}

void EndOfContentLevels::SetNextLevelToPlayIndex(int index) {
    writer_.SetNextLevelToPlayIndex(index);
    OnSetNextLevelToPlayIndex.Raise();
}

int EndOfContentLevels::ChooseLevel(const ILevelAssetDatabase& database,
                                    int playerLevelIndex) const {
    const int count = database.NumAvailable();
    // First come levels that were added after the player had passed the last one, however high the
    // progress is by now.
    const int reached = reader_.GetMainLevelDatabaseReachedIndex();
    // With 120 levels, 100 of them passed and a progress of 150, 100 < min(150, 120) gives the new
    // level 100. With 100 levels, 100 < 100 fails and the search goes on below.
    if (reached < std::min(playerLevelIndex, count)) return reached;
    if (playerLevelIndex < count) return playerLevelIndex;
    const int withoutTutorial = levelWithoutTutorialMap_.GetLevelIndex(playerLevelIndex);
    return withoutTutorial >= 0 ? withoutTutorial
                                : loopingIndexGetter_.Get(database, playerLevelIndex);
}
