#include "board/GameFrom.h"
#include "board/level/LevelAsset.h"
#include "board/matching/MovesAdjustmentResult.h"
#include "foundation/random/random.h"
#include "foundation/threads/main_thread.h"

#include <gtest/gtest.h>

namespace {
struct Facade : testing::Test, TestGames {
    std::unique_ptr<GameboardFacade> Start(std::string_view picture) {
        return access.Start({.level = LevelFromPicture(picture).value()});
    }
};
}  // namespace

TEST_F(Facade, DescribesThePiecesOnTheBoard) {
    const auto facade = Start("R1.\n##h\n\n1 = crate\n");
    EXPECT_EQ(facade->GetPieceInfoAt({0, 1}).id, "n");
    EXPECT_EQ(facade->GetPieceInfoAt({0, 1}).color, MatchColors::Red);
    for (const Coord empty : {Coord{0, 0}, Coord{2, 1}, Coord{9, 9}})
        EXPECT_EQ(facade->GetPieceInfoAt(empty).id, "");
    EXPECT_EQ(facade->ConvertPieceIdToReadableName("crate"), "Crate");
    EXPECT_EQ(facade->ConvertPieceIdToReadableName("yeti"), "yeti");
    EXPECT_EQ(facade->GetLevelVisualSize(), (Vector2{3, 2}));
    EXPECT_EQ(facade->Random()->Range(0, 1000), facade->Random()->Range(0, 1000));
}

TEST_F(Facade, ReportsMovesAndCollectedPieces) {
    const auto facade = Start("R1\n\n1 = crate\n");
    std::string story;
    const Connection moves =
        facade->MovesChanged.Connect([&](int left) { story += std::to_string(left) + " left, "; });
    const Connection collected =
        facade->PieceCollected.Connect([&](const CollectedPieceInfo& info) {
            story += info.id + std::to_string(int(info.colors)) + " " +
                     std::to_string(info.collectCoord.x) + ", ";
        });
    facade->AddMoves(5);
    Pieces& pieces = facade->GameBoard().Pieces();
    pieces.CollectForGoal(*pieces.GetMainPieceAt({0, 0}, CellsFilter::AllCells));
    pieces.CollectForGoal(*pieces.GetMainPieceAt({1, 0}, CellsFilter::AllCells));
    pieces.CollectForGoal(pieces.InstantiatePiece("n"));
    EXPECT_EQ(story, "105 left, n1 0, crate0 1, n0 0, ");
}

TEST_F(Facade, PausesInputAndRulesSeparately) {
    const auto facade = Start("R");
    IVisualGameboardFacade& visuals = facade->InitializeVisuals();
    EXPECT_EQ(facade->Visuals(), &visuals);
    visuals.Pause();
    EXPECT_FALSE(facade->BoardInput().IsBoardInteractable());
    EXPECT_FALSE(facade->GameBoard().GameboardPausing().IsPaused());
    visuals.Unpause();
    facade->Pause();
    EXPECT_TRUE(facade->BoardInput().IsBoardInteractable());
    EXPECT_TRUE(facade->GameBoard().GameboardPausing().IsPaused());
}

TEST_F(Facade, LongGameStopsWhenTheProgramIsClosed) {
    HeadlessGame game(Start("R"));
    const Connection ticked = game.Board().TickEnds.Connect(
        [&] { MainThread::shouldQuit = game.Board().FrameCount() >= 10; });
    Fiber fiber(game.RunOnBoard(game.RunTicks(2'000'000'000)), FiberBucket::Manual);
    EXPECT_TRUE(fiber.Step()) << "it must not report that it has ended";
    EXPECT_EQ(game.Board().FrameCount(), 10);
    MainThread::shouldQuit = false;
}

TEST_F(Facade, RejectsMissingLevels) {
    EXPECT_THROW(access.CreateGameBoard(nullptr, nullptr, {}), std::logic_error);
    const LevelAsset asset("Five",
                           R"({"bd": {"width": 1, "height": 1, "cells": [{"x": 0, "y": 0}]}})");
    const auto facade = access.CreateGameBoard(&asset, nullptr, {.totalMovesAdjustment = -3});
    EXPECT_EQ(facade->GetMovesLeft(), 97);
    EXPECT_EQ(recordings.GetCurrentLevel(), "Five");
}

TEST(MovesFile, ReportsTheLineOfAnError) {
    const auto lines = ReadMoves("# a game\n3 4\n\n@12  3 4 3 5\nadd -2\n input off\ninput on");
    ASSERT_TRUE(lines) << lines.error();
    ASSERT_EQ(lines->size(), 5u);
    EXPECT_TRUE(lines->at(0).move.SingleCellClick());
    EXPECT_EQ(lines->at(1).tick, 12);
    EXPECT_EQ(ToText(lines->at(1).move), "3 4 3 5");
    EXPECT_EQ(lines->at(2).moves, -2);
    EXPECT_EQ(lines->at(3).action, MoveLine::CloseInput);
    EXPECT_EQ(lines->at(4).action, MoveLine::OpenInput);
    for (const std::string bad : {"3", "3 4 5", "a b", "@x 1 2", "@3", "add", "input maybe"}) {
        const auto read = ReadMoves("1 1\n" + bad);
        ASSERT_FALSE(read) << bad;
        EXPECT_EQ(read.error(), "line 2 isn't a move: \"" + bad + "\"");
    }
}
