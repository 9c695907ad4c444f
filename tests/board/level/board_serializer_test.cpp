#include "board/BoardFrom.h"
#include "board/attacks/Health.h"
#include "board/level/BoardSerializer.h"
#include "foundation/files/file_system.h"

#include <gtest/gtest.h>

static Board BoardWith(BoardData layout) {
    return BoardFrom({"."},
                     {.edit = [&](LevelData& level) { level.boardData = std::move(layout); }});
}

TEST(BoardSerializer, WritesWhatItReads) {
    struct Passing final : StateBase<Passing> {};
    GameAssets();
    const auto text = FileSystem::ReadAllText(SOURCE_FOLDER "/content/levels/every-record.json");
    auto level = LevelData::Read(*text);
    ASSERT_TRUE(level) << level.error();
    const Board board(RuntimeGameBoardFactory::StartLevel(GameAssets(), std::move(*level)));
    board.At(0, 0).States().AddState<Passing>();

    auto layout =
        BoardSerializer::DeserializeBoardData(BoardSerializer::Serialize(board->Pieces()));
    ASSERT_TRUE(layout) << layout.error();
    const Board again = BoardWith(std::move(*layout));
    EXPECT_EQ(PictureOf(again), PictureOf(board));
    EXPECT_FALSE(again.At(0, 0).GetState<Passing>());
}

TEST(BoardSerializer, IgnoresInvalidPiecesAndCells) {
    GameAssets();
    auto layout = BoardSerializer::DeserializeBoardData(R"({
        "width": 2, "height": 1,
        "cells": [{"trts": [{"_type_": "CTBG"}]}, {"x": 5}, {"trts": [{"_type_": "CTBS"}, null]}],
        "pcs": [
            {"id": "nobody"}, {"x": 1, "id": "crate"}, {"id": ""}, {},
            {"id": "stone", "sd": [{"_type_": "HealthState", "hp": 3}, null, {"_type_": "RandomColorGroupState"}]}
        ]})");
    ASSERT_TRUE(layout) << layout.error();
    const Board board = BoardWith(std::move(*layout));
    EXPECT_TRUE(PictureOf(board).starts_with("1#\n\n1 = stone RandomColorGroupState{"))
        << PictureOf(board);
    EXPECT_TRUE(PictureOf(board).ends_with("} [CTBG, CTBS]"));
    EXPECT_FALSE(board.At(0, 0).GetState<HealthState>());
}

TEST(BoardSerializer, NeedsCells) {
    BoardData layout;
    layout.cells.reset();
    try {
        BoardWith(std::move(layout));
        ADD_FAILURE();
    } catch (const std::runtime_error& error) {
        EXPECT_STREQ(error.what(), "Cannot Deserialize Game Board. BoardData invalid");
    }
}

TEST(BoardSerializer, CopiesStates) {
    const Board board = BoardFrom({"12", "", "1 = crate*1", "2 = crate"});
    BoardSerializer::CopyStateData(board.At(0, 0), board.At(1, 0));
    EXPECT_EQ(PictureOf(board), "11\n\n1 = crate*1");
}
