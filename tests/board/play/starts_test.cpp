/*
 * Starts each level in two content folders with the seeds 1 to 100 and expects FindAllowedMove to
 * find a move at once, before any tick.
 */
#include "board/GameFrom.h"
#include "board/tutorials/AllowedMoves.h"
#include "foundation/files/file_system.h"

#include <filesystem>
#include <gtest/gtest.h>

// A board shouldn't need to shuffle itself before the player's first move.
TEST(LevelsOfTheGame, StartWithAPossibleMove) {
    constexpr int seeds = 100;
    TestGames games;
    for (const std::string folder : {"main", "dreams"})
        for (const auto& file :
             std::filesystem::directory_iterator(SOURCE_FOLDER "/content/levels/" + folder)) {
            // A file that can't be read or parsed makes value() throw, which fails the test.
            const std::shared_ptr<const LevelData> level =
                LevelData::Read(FileSystem::ReadAllText(file.path().string()).value()).value();
            int without = 0;
            for (int seed = 1; seed <= seeds; ++seed) {
                const auto game = games.access.Start({.level = level, .seed = seed});
                // Adds 1 for a start without a move.
                without += !FindAllowedMove(game->GameBoard(), {});
            }
            EXPECT_EQ(without, 0) << file.path().stem()
                                  << " has no first move; seeds tried: " << seeds;
        }
}
