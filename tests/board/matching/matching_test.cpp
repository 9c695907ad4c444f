/*
 * Checks how matching clears and merges pieces, mostly by comparing pictures of the board. A test
 * builds a board from a picture, may swap, hold back or listen, runs ticks, and compares the
 * picture that is left. The last row of a picture is y = 0, and a number after "*" is the hit
 * points a piece has left. Gravity is off, so a gap stays where it was made. The tests about
 * timing and events read the pieces' busy states between single ticks.
 */
#include "board/BoardFrom.h"
#include "board/attacks/AttackSystem.h"
#include "board/goals/DisabledGoalsTracker.h"
#include "board/gravity/DisabledGravitySystem.h"
#include "board/matching/MatchStates.h"
#include "board/matching/MatchingSystem.h"
#include "board/matching/PlayMove.h"
#include "board/systems/BoardTime.h"

#include <gtest/gtest.h>

namespace {
// Without falls, the pictures show what was cleared and merged.
const BoardOptions withoutGravity{.params = {.enableGravity = false}};

IMatchingSystem& MatchingOf(const Board& board) { return *board->GetSystem<IMatchingSystem>(); }

void Tick(GameBoard& board, int times) {
    while (times-- > 0) TickOnce(board);
}

constexpr int longEnough = 30;  // ticks until all clears and merges are done

// Matching never clears this state, so a piece stays busy until the test calls Clear with this
// class.
struct HeldBack final : IBusyState {};
}  // namespace

// Without a move the pieces must match where they lie. In the case with two matches, swapping
// (1,1) and (1,0) turns the rows into GGGG and RRRR, so both merge at x = 1, where the swapped
// pieces are.
TEST(Matching, ClearsAndMerges) {
    const struct {
        std::string_view rule, before;
        std::optional<SwapInputInfo> move;
        std::string_view after;
    } cases[] = {
        {"three in a line are cleared", "RRR", {}, "..."},
        {"a corner isn't", "R.\nRR", {}, "R.\nRR"},
        {"four merge in the first cell", "RRRR", {}, "v..."},
        {"or in the cell of the swapped piece", "..R.\nRRGR", {{{2, 1}, {2, 0}}}, "..G.\n..v."},
        {"even if that's a corner", "R..\nR..\nGRR\nR..", {{{0, 0}, {0, 1}}}, "...\n...\nb..\nG.."},
        {"both pieces of a swap can match", "GRGG\nRGRR", {{{1, 1}, {1, 0}}}, ".v..\n.v.."},
        {"pieces outside the shape stay", "R.\nR.\nRR\nR.", {}, "..\n..\n.R\nh."},
        {"a clear hits its neighbours once",
         "RRR\n11.\n\n1 = crate",
         {},
         "...\n11.\n\n1 = crate*1"},
        {"and those that wait for its colour",
         "RRR\n12.\n\n1 = glass HitByColourState{\"c\":1}\n2 = glass HitByColourState{\"c\":2}",
         {},
         "...\n.1.\n\n1 = glass HitByColourState{\"c\":2}"},
        {"a merge does the same",
         "RRRR\n12..\n\n1 = glass HitByColourState{\"c\":1}\n2 = crate",
         {},
         "v...\n.1..\n\n1 = crate*1"},
    };
    for (const auto& [rule, before, move, after] : cases) {
        // A new board for each case keeps damage and busy states from leaking into the next one.
        const Board board = BoardFrom({before}, withoutGravity);
        if (move)
            EXPECT_EQ(PlayMove(board->Input(), *move, MoveSource::Player), MoveResult::Swapped)
                << rule;
        Tick(board, longEnough);
        EXPECT_EQ(PictureOf(board), after) << rule;
    }
}

TEST(Matching, ShrinksPiecesBeforeTheyAreHit) {
    const Board board = BoardFrom({"RRR"}, withoutGravity);
    TickOnce(board);
    // This copy of the pointer keeps the state readable even if the piece drops it during the
    // loop.
    const auto busy = board.At(0, 0).Busyness().Get();
    const auto* const state = dynamic_cast<const SimpleMatchBusyState*>(busy.get());
    ASSERT_TRUE(state);
    int ticks = 1;
    // Starting below zero lets a first progress of 0 pass. The count starts at 1 because one tick
    // has already run, and the loop ends when the last piece has left the board.
    for (float before = -1; board->Pieces().Count(); ++ticks) {
        EXPECT_GT(state->progress, before);
        before = state->progress;
        TickOnce(board);
    }
    EXPECT_NEAR(float(ticks) * BoardTime::DeltaTime(), 0.2f, 0.03f);
}

// The board is put together by hand because it needs its own goals tracker. With every piece
// wanted by a goal, a single tick clears the line, without the 0.2 seconds of shrinking. The
// systems are added before the level is loaded and the board started.
TEST(Matching, HitsGoalPiecesWithoutDelay) {
    struct AllAreGoals final : DisabledGoalsTracker {
        bool HasActiveGoal(const Piece&) const override { return true; }
    };
    const BoardAssets& assets = GameAssets();
    const Board board(std::make_unique<GameBoard>(assets.settings, assets.definitions, 1));
    board->AddSystem(std::make_unique<DisabledGravitySystem>());
    board->AddSystem(std::make_unique<MatchingSystem>(board, nullptr));
    board->AddSystem(std::make_unique<AttackSystem>(board->Cells()));
    board->AddSystem(std::make_unique<AllAreGoals>());
    board->LoadBoard(*LevelFromPicture("RRR"));
    board->Start();
    TickOnce(board);
    EXPECT_EQ(PictureOf(board), "...");
}

TEST(Matching, CollectsMergedPiecesWithoutHittingThem) {
    const Board board = BoardFrom({"RRRRR"}, withoutGravity);
    std::string told;
    // The handler takes arguments of any kind and ignores them, so one helper fits events with
    // different signatures.
    const auto tell = [&told](const char* what) {
        return [&told, what](auto&&...) { told += what; };
    };
    const Connection listening[] = {
        board->Attacking().PieceHit.Connect(tell("hit ")),
        board->Pieces().PieceCollectedForGoal.Connect(tell("collected ")),
        MatchingOf(board).MergingIntoPowerPiece.Connect(tell("merging ")),
        MatchingOf(board).MergingIntoPowerPieceOfType.Connect(
            [&](const std::string& id) { told += "into " + id + " "; })};
    TickOnce(board);
    // Both merging events come once for the whole cluster, when the merge starts and before
    // anything is collected.
    EXPECT_EQ(told, "merging into m ");
    const Piece& last = board.At(4, 0);
    const auto* const state = last.Busyness().Get<MergeBusyState>();
    ASSERT_TRUE(state);
    EXPECT_EQ(state->from, (Coord{4, 0}));
    EXPECT_EQ(state->to, (Coord{0, 0}));
    while (last.Cell()) TickOnce(board);
    // All five pieces are collected, including the one in the target cell, and no "hit " appears
    // between them.
    EXPECT_EQ(told, "merging into m collected collected collected collected collected ");
    EXPECT_EQ(last.GetState<RemovedByPowerPieceMerge>()->mergeClusterSize, 5);
    EXPECT_EQ(PictureOf(board), "m....");
    // The new piece is still busy in the tick that creates it and is free one tick later.
    EXPECT_TRUE(board.At(0, 0).IsBusy());
    TickOnce(board);
    EXPECT_FALSE(board.At(0, 0).IsBusy());
}

// The swap completes a row of four, but its first piece is busy, so the other three wait too
// instead of clearing as a line. Once it's free, the row merges at (0,0) and not at the swapped
// cell (2,0), because the swap no longer counts.
TEST(Matching, WaitsForBusyPiecesAndForgetsTheSwap) {
    const Board board = BoardFrom({"..R.", "RRGR"}, withoutGravity);
    board.At(0, 0).Busyness().Set(std::make_shared<HeldBack>());
    board->Input().HandleInput({{2, 1}, {2, 0}}, true);
    Tick(board, longEnough);
    EXPECT_EQ(PictureOf(board), "..G.\nRRRR");
    board.At(0, 0).Busyness().Clear<HeldBack>();
    Tick(board, longEnough);
    EXPECT_EQ(PictureOf(board), "..G.\nv...");
}

// The row of G loses x = 0 to the listener, yet the three cells left still merge into v, in the
// first of them. The row of R is emptied completely, so nothing happens to it.
TEST(Matching, LetsListenersTakeCellsOut) {
    const Board board = BoardFrom({"GGGG", "....", "RRR."}, withoutGravity);
    const Connection listening = MatchingOf(board).WillClearCluster.Connect([](auto& cluster) {
        std::erase_if(cluster, [](Coord at) { return at.y == 0 || at.x == 0; });
    });
    Tick(board, longEnough);
    EXPECT_EQ(PictureOf(board), "Gv..\n....\nRRR.");
}

TEST(Matching, LeavesAClusterThatLostAPieceInTheSamePass) {
    const Board board = BoardFrom({"GGG", "...", "RRR"}, withoutGravity);
    const Connection listening = MatchingOf(board).WillClearCluster.Connect([&](auto& cluster) {
        // Clearing the lower row takes the middle piece out of the upper one. The upper cluster is
        // then given up as a whole, so its other two pieces stay.
        if (cluster.front().y == 0) board->Pieces().Remove(board.At(1, 2));
    });
    Tick(board, longEnough);
    EXPECT_EQ(PictureOf(board), "G.G\n...\n...");
}

TEST(Matching, RefusesFormationsWithoutAPieceToMergeInto) {
    GameAssets();
    // There is an "m" to merge into but no "b", and the constructor must already notice that.
    const auto definitions = PieceDefinitions::Read("{ n: {}, m: {} }");
    GameBoard board(GameAssets().settings, *definitions, 1);
    try {
        MatchingSystem(board, nullptr);
        FAIL();
    } catch (const std::logic_error& error) {
        EXPECT_STREQ(error.what(),
                     "The formation \"Big L\" merges into \"b\", but there is no such piece");
    }
}
