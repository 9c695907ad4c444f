/*
 * Checks pieces that a level has queued up above its board in advance. BoardWithQueue writes the
 * queue into the level data, and the tests let the board fill and compare pictures. The spawner
 * for "m" stands in once the queue has nothing for a column, so an m in a picture marks a cell
 * that the queue didn't fill.
 */
#include "board/BoardFrom.h"

#include <gtest/gtest.h>

namespace {
struct Queued {
    Coord at;
    std::string id;
    MatchColors colour = MatchColors::None;
};

// Once the queue is empty, only magic pieces come in.
Board BoardWithQueue(std::string_view picture, const std::vector<Queued>& queue) {
    const auto addQueue = [&](LevelData& level) {
        auto& pieces = level.Edit<SpawningConfiguration>().preDeterminedPieces.emplace();
        for (const auto& [at, id, colour] : queue) {
            PieceData& piece = pieces.emplace_back(at, id);
            auto state = std::make_unique<ColorableState>();
            state->SetColors(colour);
            // Other pieces get no colour state. An "n" with the colour None does get one, which
            // leaves the choice to the spawning code, as the last test shows.
            if (id == "n") piece.states.push_back(std::move(state));
        }
    };
    return BoardFrom({picture}, {.spawners = {{"m"}},
                                 .goals = {{"crate", 1}},
                                 .edit = addQueue,
                                 .params = {.enableHintAndShuffleSystem = false}});
}
}  // namespace

// In the first case the heights 4, 5 and 6 decide, not the list: h comes in first and lands at the
// bottom, then v, then s, and m fills the rest. Equal heights fall back to list order. The v
// queued for column 2 of a board with two columns never comes in.
TEST(QueuedPieces, AreSpawnedInTheirOrderAboveTheBoard) {
    const struct {
        std::string_view rule, board, filled;
        std::vector<Queued> queue;
    } cases[] = {
        {"the nearest first",
         ".\n.\n.\n.",
         "m\ns\nv\nh",
         {{{0, 6}, "s"}, {{0, 4}, "h"}, {{0, 5}, "v"}}},
        {"or else the first in the list", ".\n.", "v\nh", {{{0, 9}, "h"}, {{0, 9}, "v"}}},
        {"in their columns", "..", "mh", {{{1, 9}, "h"}, {{2, 9}, "v"}}},
        {"below a ledge too",
         "1\n#\n.\n\n1 = [CTBG]",
         "1\n#\nh\n\n1 = v [CTBG]",
         {{{0, 9}, "h"}, {{0, 10}, "v"}}},
        {"in their colours",
         "..",
         "BG",
         {{{0, 1}, "n", MatchColors::Blue}, {{1, 1}, "n", MatchColors::Green}}},
        {"without unknown ones", ".", "h", {{{0, 1}, "nobody"}, {{0, 2}, "h"}}},
    };
    for (const auto& [rule, picture, filled, queue] : cases) {
        const Board board = BoardWithQueue(picture, queue);
        EXPECT_TRUE(Settle(board));
        EXPECT_EQ(PictureOf(board), filled) << rule;
    }
}

TEST(QueuedPieces, GetAColourThatMakesNoMatch) {
    const Board board = BoardWithQueue(".RR", {{{0, 1}, "n"}});
    // Red would complete a row of three. One tick is enough to bring the piece in, and its colour
    // is read before anything else can happen to it.
    TickOnce(board);
    const MatchColors colour = ColorableState::TryGetColour(&board.At(0, 0));
    EXPECT_NE(colour, MatchColors::None);
    EXPECT_NE(colour, MatchColors::Red);
}
