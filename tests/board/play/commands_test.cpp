#include "foundation/console/commands.h"

#include "board/GameFrom.h"
#include "board/play/BoardCommands.h"
#include "board/play/IBoardStage.h"
#include "board/spawning/IDynamicDifficultyAdjustment.h"
#include "engine/files/temporary_folder.h"
#include "foundation/captured_output.h"

#include <gtest/gtest.h>

namespace {
struct NoHelp : IDynamicDifficultyAdjustmentDataIds {
    std::optional<std::string> TryFindAvailableAttemptsSpawnDataWithId(
        LevelDifficulty) const override {
        return {};
    }
    std::optional<std::string> TryFindAvailableGoalDistanceSpawnDataWithId(
        LevelDifficulty) const override {
        return {};
    }
};

struct NoStage : IBoardStage {
    Routine Show(std::shared_ptr<IGameboardFacade>, const TutorialDefinition*) override {
        return {};
    }
};

struct BoardByCommand : testing::Test, TestGames {
    // Returns what the command prints, or "! " and why it failed.
    std::string Run(const std::string& line) {
        CapturedOutput output(stdout);
        Fiber(commands.Run(line), FiberBucket::Manual).Step();
        const std::string told = output.Take();
        return commands.Failure().empty() ? told : "! " + commands.Failure();
    }
    std::string Picture() {
        const std::string told = Run("Board.Print");
        return told.substr(told.find('\n', told.find("goals: ")));
    }

    const TemporaryFolder folder;
    const std::string levels = "\"" SOURCE_FOLDER "/content/levels/\"";
    Commands commands;
    LevelRecordings kept{folder / "recordings", "1.0"};
    NoStage stage;
    NoHelp difficulty;
    BoardCommands board{commands, access, kept, stage, difficulty};
};
}  // namespace

TEST_F(BoardByCommand, IsReplayedAndStored) {
    EXPECT_EQ(Run("Board.Load " + levels + "two-goals.json"), "");
    const std::string played = Run("Board.Play " + levels + "two-goals.moves");
    EXPECT_TRUE(played.ends_with("won\n")) << played;
    EXPECT_EQ(Run("Board.Record game"), "");
    EXPECT_EQ(Run("Board.Replay game"), played);

    const std::string end = Picture(), file = folder / "end.json";
    EXPECT_EQ(Run("Board.Save " + file), "");
    EXPECT_EQ(Run("Board.Load " + file), "");
    EXPECT_EQ(Picture(), end);
}

TEST_F(BoardByCommand, ReportsErrors) {
    const std::string file = folder / "small.txt";
    ASSERT_TRUE(FileSystem::WriteAllBytes(file, "RGBY\nYBRG\n\ngoals = stone\n"));
    const std::pair<std::string, std::string> cases[] = {
        {"Print", "! There is no board; load one with Board.Load"},
        {"Load " + file + " tutorial=on", "! " + file + " has no tutorial"},
        {"Load " + file + " attempts=-1", "! The number of attempts can't be negative"},
        {"Load " + levels + "water/area.json goals=off",
         "! " SOURCE_FOLDER
         "/content/levels/water/area.json has closed areas, which need goals to open"},
        {"Load " + file + " hints=off", ""},
        {"Hit 9 9", "! The board has no cell at 9 9"},
        {"Move 0 0 1 0", "! \"0 0 1 0\": nothing would match"},
        {"Booster Ladder", "! There is no booster \"Ladder\""},
        {"Pull 1 1 1", "! There are no pins at 1 1"},
        {"Targets n", "! \"n\" isn't a power piece"},
        {"Put 0 0 b", "! There is already a piece at 0 0"},
        {"Take 0 0", ""},
        {"Take 0 0", "! There is no piece in this layer at 0 0"},
        {"Put 0 0 b", ""},
        {"Record game", "! This game can't be recorded: a piece was added by command"},
        {"Move 0 0", ""},
    };
    for (const auto& [command, told] : cases) EXPECT_EQ(Run("Board." + command), told) << command;
    Run("Board.Settle");
    EXPECT_EQ(Picture(), "\n....\n..YG\n") << "the bomb has gone off";
}

TEST_F(BoardByCommand, TutorialCanBeFollowed) {
    EXPECT_EQ(Run("Board.Load " + levels + "main/bombs.json tutorial=on"),
              "says Five around a corner make a bomb.\n");
    EXPECT_TRUE(board.IsRunning());
    EXPECT_TRUE(board.Report().starts_with("level 1 of ")) << board.Report();
    CapturedOutput output(stdout);
    EnumeratorResult<std::string> problem;
    Fiber(board.PlayTutorial(problem), FiberBucket::Manual).Step();
    EXPECT_NE(output.Take(), "") << "it must report each step";
    EXPECT_EQ(problem.value, "");
    EXPECT_FALSE(board.IsRunning());
}
