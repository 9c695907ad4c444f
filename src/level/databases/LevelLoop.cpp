/*
 * Turns an index that may lie past the last level into one that the database has. Indices below
 * the number of levels stay as they are. Beyond that, the index getter wraps around with a modulo,
 * while the map first lists the loop's levels without a tutorial and then cycles through that
 * list.
 */
#include "LevelLoop.h"

#include "LevelMetaData.h"
#include "engine/node/templates.h"

int LevelAssetDatabaseLoopingIndexGetter::LoopStartIndex() const {
    if (!loopStartIndex_) {
        using Config = LevelAssetDatabaseLoopingIndexConfig;
        const auto* const config = Templates::Current().FindData<Config>(Config::path);
        // Looked up once and then kept. Without a config, the loop covers the whole database.
        loopStartIndex_ = config ? config->loopingIndex : 0;
    }
    return *loopStartIndex_;
}

int LevelAssetDatabaseLoopingIndexGetter::Get(const ILevelAssetDatabase& levelAssetDatabase,
                                              int wantedIndex) const {
    const int count = levelAssetDatabase.NumAvailable();
    if (wantedIndex < count) return wantedIndex;
    if (count == 0) return -1;
    // A start at or past the end would make the divisor below zero or negative.
    const int start = LoopStartIndex() < count ? LoopStartIndex() : 0;
    // With 10 levels and a start of 4, index 10 gives 4 + 6 % 6 = 4, and 17 gives 4 + 13 % 6 = 5.
    return start + (wantedIndex - start) % (count - start);
}

std::vector<int> LevelWithoutTutorialMap::LoopedLevels() const {
    const ILevelAssetDatabase& database = databaseGetter_.Get();
    const LevelAssetDatabaseMetaData* const known = database.MetaData();
    const int count = database.NumAvailable();
    std::vector<int> round;
    // The first index past the end maps to the loop's start. An empty database gives -1, which
    // skips the loop.
    for (int i = loopingIndexGetter_.Get(database, count); i >= 0 && i < count; ++i)
        if (!known || !known->HasTutorial(i)) round.push_back(i);
    return round;
}

static int LevelIndexFor(int targetIndex, int count, const std::vector<int>& round) {
    if (targetIndex < count) return targetIndex;
    // With 10 levels and a round of 4, 6 and 9, target 14 takes entry 4 % 3 = 1, which is level 6.
    return round.empty() ? -1 : round[std::size_t(targetIndex - count) % round.size()];
}

std::vector<int> LevelWithoutTutorialMap::Get(int targetIndex) const {
    const int count = databaseGetter_.Get().NumAvailable();
    const std::vector<int> round = LoopedLevels();
    std::vector<int> all;
    for (int i = 0; i <= targetIndex; ++i) all.push_back(LevelIndexFor(i, count, round));
    return all;
}

int LevelWithoutTutorialMap::GetLevelIndex(int targetIndex) const {
    return LevelIndexFor(targetIndex, databaseGetter_.Get().NumAvailable(), LoopedLevels());
}
