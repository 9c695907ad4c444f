/*
 * Tests how pieces drawn as ? get their colours, both while a board loads and on request from a
 * pool. The draw is repeatable for a seed, keeps to the colours of the spawners if they name some,
 * and avoids completing a formation as long as another colour is left. Most tests therefore load a
 * small board for many seeds and read the colours back from its picture.
 */
#include "board/BoardFrom.h"
#include "board/matching/RandomMatchColorsAssignmentSystem.h"
#include "foundation/random/random.h"

#include <algorithm>
#include <gtest/gtest.h>

namespace {
using Colours = RandomMatchColorsAssignmentSystem::Colours;

RandomMatchColorsAssignmentSystem& ColoursOf(const Board& board) {
    return *board->GetSystem<RandomMatchColorsAssignmentSystem>();
}

std::string PictureFor(int seed, std::string_view picture, std::vector<SpawnerOf> spawners = {}) {
    return PictureOf(BoardFrom({picture}, {.seed = seed, .spawners = std::move(spawners)}));
}
}  // namespace

TEST(OpenColours, AreDrawnInTheOrderOfPieces) {
    const MatchColors all[] = {MatchColors::Red, MatchColors::Green, MatchColors::Blue,
                               MatchColors::Yellow, MatchColors::Pink};
    for (int seed = 1; seed < 20; ++seed) {
        // Starts from the board's own seed and repeats its draws: one number from 0 to 4 for each
        // piece, left to right. Two pieces can't complete a formation, so no draw is rejected and
        // the sequences stay in step.
        SeededRandom random(seed);
        const Board board = BoardFrom({"??"}, {.seed = seed});
        for (const int x : {0, 1})
            EXPECT_EQ(ColorableState::TryGetColour(&board.At(x, 0)), all[random.Range(0, 5)]);
    }
}

TEST(OpenColours, CompleteNoFormation) {
    for (int seed = 1; seed < 50; ++seed) {
        const std::string row = PictureFor(seed, "GG?RR");
        EXPECT_TRUE(row[2] != 'G' && row[2] != 'R') << row;
        EXPECT_EQ(PictureFor(seed, "mm"), "mm") << "power pieces get no colour";
    }
}

TEST(OpenColours, AreThoseOfTheSpawners) {
    std::string seen;
    // The spawner without a colour adds none to the choice, so each of the 19 boards shows either
    // B or R.
    for (int seed = 1; seed < 20; ++seed)
        seen += PictureFor(seed, "?", {{"n", MatchColors::Blue}, {"n"}, {"n", MatchColors::Red}});
    EXPECT_EQ(std::ranges::count(seen, 'B') + std::ranges::count(seen, 'R'), 19);
    EXPECT_EQ(PictureFor(1, "GG?", {{"n", MatchColors::Green}}), "GGG")
        << "there is no other colour";
}

TEST(OpenColours, AreSharedByAGroup) {
    const std::string_view groups =
        "1.2.3\n.....\n3.2.1\n\n"
        "1 = ? RandomColorGroupState{\"group\":7}\n"
        "2 = ? RandomColorGroupState{\"group\":3}\n"
        "3 = ? RandomColorGroupState{\"group\":5}";
    for (int seed = 1; seed < 20; ++seed) {
        const std::string board = PictureFor(seed, groups);  // three colours, and no state is left
        // Three rows of five cells and two line breaks make 17 characters; a state left on a piece
        // would add a legend. Index 0 is the upper left cell and 16 the lower right, both in group
        // 7.
        EXPECT_EQ(board.size(), 17u) << board;
        EXPECT_TRUE(board[0] == board[16] && board[2] == board[14] && board[4] == board[12])
            << board;
        EXPECT_TRUE(board[0] != board[2] && board[2] != board[4] && board[4] != board[0]) << board;
    }
}

TEST(OpenColours, ComeFromAPoolOnRequest) {
    const Board board = BoardFrom({"GGRB"});
    RandomMatchColorsAssignmentSystem& colours = ColoursOf(board);
    Piece& piece = board.At(2, 0);
    const Colours green = {MatchColors::Green}, both = {MatchColors::Green, MatchColors::Blue},
                  none;
    const auto colour = [&] { return ColorableState::TryGetColour(&piece); };

    // Green would complete GGG, so only blue fits.
    EXPECT_TRUE(colours.AssignRandomColour(piece, &both));
    EXPECT_EQ(colour(), MatchColors::Blue);
    EXPECT_FALSE(colours.AssignRandomColour(piece, &none));
    EXPECT_EQ(colour(), MatchColors::Blue);
    // The return value tells whether the colour fits, not whether the piece was left alone: on
    // failure it has still turned green. An empty pool changes nothing.
    EXPECT_FALSE(colours.AssignRandomColour(piece, &green));
    EXPECT_EQ(colour(), MatchColors::Green) << "keeps the last one tried";

    Colours pool = both;
    // The pool is changed in place. Blue is used up by the first call, and since green still
    // completes a row, the second call removes nothing.
    colours.AssignRandomColourAndRemoveFromPool({&piece, &board.At(3, 0)}, pool);
    EXPECT_EQ(colour(), MatchColors::Blue);
    EXPECT_EQ(pool, green);
    colours.AssignRandomColourAndRemoveFromPool({&piece}, pool);
    EXPECT_EQ(pool, green) << "no colour fitted";
}
