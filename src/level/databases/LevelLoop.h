// Chooses the levels that are played after the last one of the main database: its levels are
// repeated over and over, starting at a configured index.
#pragma once
#include "LevelTracks.h"

struct LevelAssetDatabaseLoopingIndexConfig {
    static constexpr const char* path = "LevelAssetsDatabase/LevelAssetDatabaseLoopingIndexConfig";
    int loopingIndex = 0;

    void Members(MemberList& m) { m("LoopingIndex", loopingIndex, AtLeast(0)); }
};

class LevelAssetDatabaseLoopingIndexGetter {
public:
    int LoopStartIndex() const;
    // Returns -1 if there are no levels at all.
    int Get(const ILevelAssetDatabase& levelAssetDatabase, int wantedIndex) const;

private:
    mutable std::optional<int> loopStartIndex_;
};

// The same loop without levels that have a tutorial, because players have already seen those.
class LevelWithoutTutorialMap {
public:
    LevelWithoutTutorialMap(ILumoraMainLevelDatabaseGetter& levelAssetDatabaseGetter,
                            const LevelAssetDatabaseLoopingIndexGetter& loopingIndexGetter)
        : databaseGetter_(levelAssetDatabaseGetter), loopingIndexGetter_(loopingIndexGetter) {}

    // Returns the index in the database for each level that players reach, from 0 to targetIndex.
    // Up to the last level of the database, both indices are the same. After that, the result is -1
    // if all levels of the loop have a tutorial.
    std::vector<int> Get(int targetIndex) const;
    int GetLevelIndex(int targetIndex) const;

private:
    std::vector<int> LoopedLevels() const;

    ILumoraMainLevelDatabaseGetter& databaseGetter_;
    const LevelAssetDatabaseLoopingIndexGetter& loopingIndexGetter_;
};
