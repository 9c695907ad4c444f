#include "board/GameFrom.h"
#include "board/game/StateHash.h"

#include <gtest/gtest.h>

namespace {
std::string ReadContent(const std::string& file) {
    return FileSystem::ReadAllText(SOURCE_FOLDER "/content/levels/" + file).value();
}
}  // namespace

TEST(Levels, EndAsTheirMovesLeadThemAndReplay) {
    const struct {
        std::string name;
        BoardState end;
    } levels[] = {
        {"first-swap", BoardState::CompletedGoals},
        {"two-goals", BoardState::CompletedGoals},
        {"clear-everything", BoardState::CompletedGoals},
        {"collect-items", BoardState::CompletedGoals},
        {"timed", BoardState::Failed},
        {"bonus", BoardState::CompletedGoals},
        {"too-few-moves", BoardState::OutOfMoves},
    };
    GamesOfTest games;
    for (const auto& [name, end] : levels) {
        SCOPED_TRACE(name);
        HeadlessGame game(
            games.access.Start({.level = LevelData::Read(ReadContent(name + ".json")).value()}));
        const auto played = game.Play(ReadMoves(ReadContent(name + ".moves")).value());
        EXPECT_TRUE(played) << played.error();
        EXPECT_EQ(game.Outcome(), end);

        const std::string text = game.Facade().Recorder().RecordingText();
        HeadlessGame again(games.access.StartRecorded(*games.Read(text)));
        EXPECT_TRUE(again.Replay(*games.Read(text), HeadlessGame::Pauses::Keep));
        EXPECT_EQ(again.Outcome(), end);
        EXPECT_EQ(StateHash(again.Board()), StateHash(game.Board()));
    }
}
