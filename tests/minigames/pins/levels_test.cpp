#include "foundation/files/file_system.h"
#include "foundation/random/random.h"
#include "foundation/records/json_text.h"
#include "foundation/text/format.h"
#include "minigames/pins/PinOrders.h"

#include <algorithm>
#include <gtest/gtest.h>

using namespace pins;

namespace {
constexpr const char* endNames[] = {"won", "lost", "stuck"};

std::vector<std::string> LevelFiles() {
    std::vector<std::string> files = FileSystem::EnumerateFiles(
        SOURCE_FOLDER "/content/Minigames/PullThePins/levels", "*.json",
        FileSystem::PathMode::FullPath, FileSystem::SearchOption::TopDirectoryOnly);
    std::ranges::sort(files);
    return files;
}

PullThePinsLevel ReadLevel(const std::string& file) {
    PullThePinsLevel level;
    const std::string text = FileSystem::ReadAllText(file).value_or("");
    const auto document = JsonText::Parse(text, JsonText::Content);
    std::vector<std::string> problems;
    if (document)
        document->Top().Read(memberType<PullThePinsLevel>, &level, problems);
    else
        problems.push_back(document.error());
    for (const std::string& problem : problems) ADD_FAILURE() << file << ", " << problem;
    return level;
}
}  // namespace

// In whatever order the player pulls the pins, the level never gets stuck.
TEST(PinsLevels, CanBeWonAndLostByTheRightPins) {
    const std::vector<std::string> files = LevelFiles();
    for (const std::string& file : files) {
        const PullThePinsLevel level = ReadLevel(file);
        if (HasFailure()) return;
        ASSERT_LE(level.pins.size(), PinOrders::maxPins) << file;
        int ends[3] = {};
        std::string all;
        PinOrders orders(level);
        for (bool more = true; more;) {
            more = orders.TryNext();
            ++ends[orders.Last().end];
            all += endNames[orders.Last().end];
            for (const std::string& pin : orders.Last().pulled) all += " " + pin;
            all += "\n";
        }
        const bool isFirst = file == files.front();
        EXPECT_GT(ends[TriedOrder::Won], 0) << file << "\n" << all;
        EXPECT_EQ(ends[TriedOrder::Lost] > 0, !isFirst) << file << "\n" << all;
        EXPECT_EQ(ends[TriedOrder::Stuck], 0) << file << "\n" << all;
    }
    EXPECT_EQ(files.size(), 10u);
}

namespace {
using Pulls = std::vector<std::pair<int, std::string>>;  // steps to wait, then a pin

GameState EndOf(const PullThePinsLevel& level, const Pulls& pulls) {
    constexpr int mostSteps = 1000;
    Structure structure(level);
    for (const auto& [steps, pin] : pulls) {
        for (int i = 0; i < steps; ++i) structure.Step();
        structure.FindPin(pin)->PullPin();
    }
    for (int i = 0; i < mostSteps && structure.GetState() == GameState::Playing; ++i)
        structure.Step();
    return structure.GetState();
}
}  // namespace

TEST(PinsLevels, EndHoweverHastyThePlayerIs) {
    SeededRandom random(3);
    const std::vector<std::string> files = LevelFiles();
    for (const std::string& file : files) {
        const PullThePinsLevel level = ReadLevel(file);
        for (int game = 0; game < 40; ++game) {
            Pulls pulls;
            for (const auto& [pin, line] : level.pins)
                pulls.insert(pulls.begin() + random.Range(0, int(pulls.size()) + 1),
                             {random.Range(0, 60), pin});
            std::string told;
            for (const auto& [steps, pin] : pulls) told += Format(" {0} {1}", steps, pin);
            EXPECT_NE(EndOf(level, pulls), GameState::Playing) << file << told;
        }
    }
    // The coal reaches the ridge with its last bit of speed, and then rolls down the other side.
    EXPECT_NE(EndOf(ReadLevel(files[2]), {{30, "cold"}, {10, "fence"}, {18, "hot"}}),
              GameState::Playing);
}
