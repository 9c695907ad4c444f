#include "engine/files/roots.h"
#include "foundation/files/file_system.h"
#include "foundation/records/json_text.h"
#include "minigames/heap/HeapPlayer.h"

#include <algorithm>
#include <gtest/gtest.h>

using namespace heap;

namespace {
TripleMatchLevel ReadLevel(const std::string& file) {
    TripleMatchLevel level;
    const std::string text = FileSystem::ReadAllText(file).value_or("");
    const auto document = JsonText::Parse(text, JsonText::Content);
    std::vector<std::string> problems;
    if (document)
        document->Top().Read(memberType<TripleMatchLevel>, &level, problems);
    else
        problems.push_back(document.error());
    for (const std::string& problem : problems) ADD_FAILURE() << file << ", " << problem;
    return level;
}

// Plays with a tap on the best thing in reach every few seconds, and returns how it ends.
GameState PlayWell(const TripleMatchLevel& level, float secondsPerTap) {
    TripleMatchGameBoard board(level, 1);
    board.TapDetector().Enabled = true;
    const HeapPlayer player(board);
    float next = 2;
    for (float time = 0; board.GetState() == GameState::Playing && time < 400;
         time += TripleMatchGameBoard::stepSeconds) {
        board.Step();
        if (time < next) continue;
        next += secondsPerTap;
        if (const auto best = player.FindBest()) {
            board.TapDetector().Touch(HeapPlayer::FromAbove(best->floorPoint));
            board.TapDetector().Release();
        }
    }
    return board.GetState();
}
}  // namespace

// Good players can win all levels, but some leave no time to think.
TEST(HeapLevels, CanBeWonAndSomeAreTense) {
    fileRoots.content = CONTENT_FOLDER;
    std::vector<std::string> files = FileSystem::EnumerateFiles(
        SOURCE_FOLDER "/content/Minigames/TripleMatch/levels", "*.json",
        FileSystem::PathMode::FullPath, FileSystem::SearchOption::TopDirectoryOnly);
    std::ranges::sort(files);
    ASSERT_EQ(files.size(), 10u);
    for (std::size_t i = 0; i < files.size(); ++i) {
        const TripleMatchLevel level = ReadLevel(files[i]);
        if (HasFailure()) return;
        EXPECT_EQ(PlayWell(level, 1.5f), GameState::GoalsComplete) << files[i];
        const bool isTense = i >= 3 && i % 2 == 0;
        if (isTense) {
            EXPECT_EQ(PlayWell(level, 3), GameState::OutOfTime) << files[i];
        }
    }
}
