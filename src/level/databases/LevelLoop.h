// What is played behind the last level of the main database: its levels once more, from the loop's
// start on, again and again.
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
    // -1 when there are no levels at all.
    int Get(const ILevelAssetDatabase& levelAssetDatabase, int wantedIndex) const;

private:
    mutable std::optional<int> loopStartIndex_;
};

// The same loop without the levels that have a tutorial: nobody is taught twice.
class LevelWithoutTutorialMap {
public:
    LevelWithoutTutorialMap(ILumoraMainLevelDatabaseGetter& levelAssetDatabaseGetter,
                            const LevelAssetDatabaseLoopingIndexGetter& loopingIndexGetter)
        : databaseGetter_(levelAssetDatabaseGetter), loopingIndexGetter_(loopingIndexGetter) {}

    // The places in the database that stand for the steps of progress from 0 to the target. Those
    // of the database stand for themselves; -1 when all levels of the loop have a tutorial.
    std::vector<int> Get(int targetIndex) const;
    int GetLevelIndex(int targetIndex) const;

private:
    std::vector<int> OneRound() const;

    ILumoraMainLevelDatabaseGetter& databaseGetter_;
    const LevelAssetDatabaseLoopingIndexGetter& loopingIndexGetter_;
};
