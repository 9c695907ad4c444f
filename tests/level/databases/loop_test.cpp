/*
 * Checks which level follows which: tracks that swap single levels by configuration, and the loop
 * that goes on after the last level. The databases are built from strings with one character for
 * each level, and the start of the loop comes from a template made up on the spot.
 */
#include "TestMainLevels.h"
#include "boot/configuration/IConfigGetter.h"
#include "engine/node/templates.h"
#include "level/databases/LevelLoop.h"

#include <gtest/gtest.h>

TEST(LevelTracks, FollowTheConfiguration) {
    struct Config : IConfigGetter<LevelTracksConfig> {
        std::shared_ptr<const LevelTracksConfig> Get() const override {
            // Hands out a copy of the current value, so the database has to ask again at each use
            // to follow the changes below.
            return std::make_shared<LevelTracksConfig>(now);
        }
        LevelTracksConfig now;
    } config;
    const LevelTracks tracks(config);
    TestMainLevels levels("..");
    // The track replaces just the level at index 1, so level 0 stays the same in each case.
    levels.references.levels.tracks = {{"gentle", {{{"softer"}, 1}}}};
    const TracksLevelAssetDatabase database(levels.database, tracks);
    const struct {
        LevelTracksConfig config;
        const char* second;
    } cases[] = {{{}, "level1"},
                 {{true, "gentle"}, "level1"},
                 {{false, ""}, "level1"},
                 {{false, "gentle"}, "softer"}};
    for (const auto& [now, second] : cases) {
        config.now = now;
        EXPECT_EQ(database.Get(0, "")->LoadAsset()->Name(), "level0");
        EXPECT_EQ(database.Get(1, "")->LoadAsset()->Name(), second);
    }
}

namespace {
struct Loop {
    explicit Loop(std::string_view levels, int start)
        : levels(levels), templates([start](const std::string&) {
              return "{ LoopingIndex: " + std::to_string(start) + " }";
          }) {}
    TestMainLevels levels;
    Templates templates;
    const LevelAssetDatabaseLoopingIndexGetter loopingIndexGetter;
    const LevelWithoutTutorialMap withoutTutorial{levels, loopingIndexGetter};
};
}  // namespace

TEST(LevelLoop, BeginsAgainAtItsStart) {
    const struct {
        int levels, start, wanted, found;
    } cases[] = {{100, 20, 99, 99}, {100, 20, 100, 20}, {100, 20, 179, 99}, {100, 20, 180, 20},
                 {3, 3, 3, 0},      {3, 8, 4, 1},       {0, 2, 5, -1}};
    // With 100 levels and a start of 20 the loop is 80 long: 179 gives 20 + 79 % 80 = 99, and 180
    // gives 20 again. A start beyond the last level counts as 0, and without levels the answer is
    // -1.
    for (const auto& [levels, start, wanted, found] : cases) {
        const Loop loop(std::string(std::size_t(levels), '.'), start);
        EXPECT_EQ(loop.loopingIndexGetter.Get(loop.levels.database, wanted), found);
    }
}

TEST(LevelLoop, LeavesOutTutorials) {
    const Loop loop("T.T..T.", 2);
    // The first pass plays all seven levels. From index 2 on, 3, 4 and 6 have no tutorial and
    // repeat.
    EXPECT_EQ(loop.withoutTutorial.Get(12), (std::vector{0, 1, 2, 3, 4, 5, 6, 3, 4, 6, 3, 4, 6}));
    // (2000000000 - 7) % 3 is 1, which picks the second of 3, 4 and 6.
    EXPECT_EQ(loop.withoutTutorial.GetLevelIndex(2'000'000'000), 4);
    // Both levels in the loop are tutorials, so nothing is left to repeat.
    EXPECT_EQ(Loop("..TT", 2).withoutTutorial.GetLevelIndex(4), -1);

    Loop unflagged("TT", 0);
    // Levels without flags count as having no tutorial, so index 3 loops back to 1.
    unflagged.levels.references.metaData.levelsWithTutorialIndices.clear();
    EXPECT_EQ(unflagged.withoutTutorial.GetLevelIndex(3), 1);
}
