#include "board/GameFrom.h"
#include "board/game/StateHash.h"
#include "board/play/LevelRecordingPlayer.h"
#include "foundation/fibers/fiber_ctrl.h"
#include "foundation/time/clock.h"

#include <algorithm>
#include <filesystem>
#include <gtest/gtest.h>

namespace {
struct LevelAndEnd {
    std::string name;
    BoardState end;
};

// Small levels with obstacles, boosters and water, and with boards that change during the game.
std::vector<LevelAndEnd> FindSmallLevels() {
    std::vector<LevelAndEnd> levels;
    for (const std::string folder : {"elements/", "boosters/", "regions/", "water/"})
        for (const auto& file :
             std::filesystem::directory_iterator(SOURCE_FOLDER "/content/levels/" + folder))
            if (file.path().extension() == ".json")
                levels.emplace_back(folder + file.path().stem().string(),
                                    BoardState::CompletedGoals);
    return levels;
}

std::string ReadContent(const std::string& file) {
    return FileSystem::ReadAllText(SOURCE_FOLDER "/content/levels/" + file).value();
}
}  // namespace

TEST(Levels, EndAsExpectedAndCanBeReplayed) {
    std::vector<LevelAndEnd> levels = {
        {"first-swap", BoardState::CompletedGoals},
        {"two-goals", BoardState::CompletedGoals},
        {"clear-everything", BoardState::CompletedGoals},
        {"collect-items", BoardState::CompletedGoals},
        {"timed", BoardState::Failed},
        {"bonus", BoardState::CompletedGoals},
        {"too-few-moves", BoardState::OutOfMoves},
        {"no-move", BoardState::CompletedGoals},  // shuffles itself first
        {"apart", BoardState::CompletedGoals},    // gets a rocket, because no shuffle helps
        {"covered", BoardState::CompletedGoals},
        {"busy", BoardState::Running},
        {"surfaces", BoardState::Running},
    };
    std::ranges::move(FindSmallLevels(), std::back_inserter(levels));
    TestGames games;
    for (const auto& [name, end] : levels) {
        SCOPED_TRACE(name);
        HeadlessGame game(
            games.access.Start({.level = LevelData::Read(ReadContent(name + ".json")).value()}));
        const auto played = game.Play(ReadMoves(ReadContent(name + ".moves")).value());
        EXPECT_TRUE(played) << played.error();
        EXPECT_EQ(game.Outcome().value_or(BoardState::Running), end);
        EXPECT_EQ(ShownGame(game.Facade()).Outcome(), game.Outcome());

        const std::string text = game.Facade().Recorder().RecordingText();
        HeadlessGame again(games.access.StartRecorded(*games.Read(text)));
        EXPECT_TRUE(again.Replay(*games.Read(text), HeadlessGame::Pauses::Keep));
        EXPECT_EQ(again.Outcome(), game.Outcome());
        EXPECT_EQ(StateHash(again.Board()), StateHash(game.Board()));
    }
}

TEST(Levels, CanBeLeftAtAnyTick) {
    TestGames games;
    const float step = frameClock.fixedStep;
    const std::string moves = ReadContent("two-goals.moves"), level = ReadContent("no-move.json");
    for (int ticks = 1; ticks < 200; ticks += 9) {
        HeadlessGame shuffling(games.access.Start({.level = LevelData::Read(level).value()}));
        for (int i = 0; i < ticks; ++i) shuffling.Tick();

        LevelRecording recording;
        recording.fixedTimeStep = 0.04f;
        recording.levelData = LevelData::Read(ReadContent("two-goals.json")).value();
        recording.seed = 1;
        for (const MoveLine& line : ReadMoves(moves).value()) {
            auto move = std::make_unique<MakeMoveActionData>();
            move->swapInput = line.move;
            recording.steps.push_back({line.number * 5, std::move(move)});
        }
        HeadlessGame replayed(games.access.StartRecorded(recording));
        LevelRecordingPlayer player(replayed.Board(), std::move(recording));
        Fiber playing(player.Run(), FiberBucket::Manual);
        for (int i = 0; i < ticks && playing.Step(); ++i) replayed.Tick();
    }
    for (const LevelAndEnd& level : FindSmallLevels())
        for (int ticks = 1; ticks < 60; ticks += 9) {
            HeadlessGame game(games.access.Start(
                {.level = LevelData::Read(ReadContent(level.name + ".json")).value()}));
            game.Settle();
            const MoveLine first = ReadMoves(ReadContent(level.name + ".moves"))->front();
            if (first.action == MoveLine::Move) EXPECT_TRUE(game.Play(first.move));
            if (first.action == MoveLine::UseBooster)
                EXPECT_TRUE(game.UseBooster(first.booster, first.target));
            for (int i = 0; i < ticks; ++i) game.Tick();
        }
    FiberCtrl::Step();
    EXPECT_EQ(frameClock.fixedStep, step);
}
