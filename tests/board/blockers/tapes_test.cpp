/*
 * Checks chains of blocks in which a block's d value points at the next one, and the last block,
 * which points at none, is the head. The pictures lay out the chains; the tests read the number of
 * groups and their health, hit or lock a block, and compare what is left. Health is one less than
 * the number of linked blocks, so a chain of four starts at 3.
 */
#include "board/ElementTest.h"
#include "board/blockers/IRetractableBlockerGroups.h"
#include "board/blockers/RetractableBlocker.h"
#include "board/model/PieceLocks.h"
#include "foundation/log/recorded_log.h"

namespace {
IRetractableBlockerGroups& TapesOf(const Board& board) {
    return *board->GetSystem<IRetractableBlockerGroups>();
}
}  // namespace

// A hit on the head at x = 3 costs the block at the other end: x = 0 empties and health drops from
// 3 to 2.
TEST(Tapes, WindBackFromTheirHead) {
    const Board board =
        Quiet({"1112", "", "1 = tape RbState{\"d\":4}", "2 = tape"}, {.goals = {{"tape", 1}}});
    EXPECT_EQ(TapesOf(board).GetTotalHealthLeft(), 3);
    EXPECT_EQ(AfterAttack(board, {3, 0}), ".112\n\n1 = tape RbState{\"d\":4}\n2 = tape");
    EXPECT_EQ(TapesOf(board).GetTotalHealthLeft(), 2);
    Attack(board, {2, 0});  // two hits at once: the second block waits for the first
    Attack(board, {2, 0});
    std::string seen;
    // Health is 2, yet three blocks go: the count runs 3, 2, 1, 0, because the head breaks after
    // the others. Ticking one step at a time shows that they go one after another, although both
    // hits came before the first tick.
    while (board->Pieces().HasPieceAt({3, 0}, BoardLayer::Main)) {
        TickOnce(board);
        seen += std::to_string(board->Pieces().Count());
    }
    EXPECT_EQ(seen, "33333333222222221111111110");
    ExpectToSettle(board);
    EXPECT_TRUE(board->GetSystem<IGoalsTracker>()->CompletedAllGoals());
}

// The rocket's row crosses four blocks, but the chain loses just the one at its tail, x = 1.
TEST(Tapes, LoseOneBlockToARocket) {
    const Board board = Quiet({"h1112", "", "1 = tape RbState{\"d\":4}", "2 = tape"});
    EXPECT_EQ(Tap(board, {0, 0}).picture, "..112\n\n1 = tape RbState{\"d\":4}\n2 = tape");
}

TEST(Tapes, AreLinkedByTheDirectionsInTheLevel) {
    const BoardAssets assets = AssetsWith(
        "ruler: { GravityBlocker: {}, RetractableBlocker: { allowDirectionChange: false } }");
    // In the ring, block 1 at [0,1] leads right to 2, then down to 3, left to 4 and up to 1 again.
    // The link that would close the loop is dropped, which leaves four blocks in one group with
    // health 3.
    const struct {
        std::string_view what, before;
        int groups, health;
        std::string_view warning;
    } cases[] = {
        {"a bend", "12\n.3\n\n1 = tape RbState{\"d\":4}\n2 = tape RbState{\"d\":2}\n3 = tape", 1, 2,
         ""},
        {"a ruler never bends",
         "12\n.3\n\n1 = ruler RbState{\"d\":4}\n2 = ruler RbState{\"d\":2}\n3 = ruler", 1, 1, ""},
        {"a single block", "1\n\n1 = tape", 0, 0, ""},
        {"two blocks that point at the same one", "121\n\n1 = tape RbState{\"d\":4}\n2 = tape", 1,
         1, ""},
        {"a ring",
         "12\n43\n\n1 = tape RbState{\"d\":4}\n2 = tape RbState{\"d\":2}\n3 = tape "
         "RbState{\"d\":3}\n4 = tape RbState{\"d\":1}",
         1, 3,
         "warning Levels: Level \"tapes\": the \"tape\" at [1,1] points back into its own chain, "
         "so the chain ends there\n"},
        {"two blocks that point at each other",
         "12\n\n1 = tape RbState{\"d\":4}\n2 = tape RbState{\"d\":3}", 1, 1,
         "warning Levels: Level \"tapes\": the \"tape\" at [1,0] points back into its own chain, "
         "so the chain ends there\n"},
        {"a block of another kind", "12\n\n1 = tape RbState{\"d\":4}\n2 = ruler", 0, 0,
         "warning Levels: Level \"tapes\": the \"tape\" at [0,0] points at a \"ruler\", so the "
         "chain ends there\n"},
    };
    for (const auto& [what, before, groups, health, warning] : cases) {
        // Recording starts before the board is built, so that warnings raised while its chains are
        // linked are caught.
        RecordedLog log;
        const Board board = Quiet(
            {before}, {.edit = [](LevelData& level) { level.name = "tapes"; }, .assets = &assets});
        EXPECT_EQ(TapesOf(board).Count(), groups) << what;
        EXPECT_EQ(TapesOf(board).GetTotalHealthLeft(), health) << what;
        EXPECT_EQ(log.Take(), warning) << what;
        ExpectToSettle(board);
    }
}

TEST(Tapes, LockingOneBlockLocksTheWholeTape) {
    const Board board = Quiet({"1112", "", "1 = tape RbState{\"d\":4}", "2 = tape"});
    const auto held = [&board] {
        std::string text;
        for (int x = 0; x < 4; ++x) {
            const Piece* const block =
                board->Pieces().GetMainPieceAt({x, 0}, CellsFilter::AllCells);
            text += !block ? '.' : block->IsBusy() ? 'x' : 'o';
        }
        return text;
    };
    PieceLocks locks;
    locks.LockPiece(&board.At(1, 0));
    EXPECT_EQ(held(), "xxxx");
    locks.UnlockPiece(&board.At(1, 0));
    EXPECT_EQ(held(), "oooo");
    // Removing a locked block must also free the rest of its chain, or those blocks would stay
    // busy for good.
    locks.LockPiece(&board.At(2, 0));
    board->Pieces().Remove(board.At(2, 0));
    EXPECT_EQ(held(), "oo.o");
}

// The tape runs diagonally from [1,1] to [0,0], right across the way R would take to the gap at
// [1,0]. With two unlinked stones in the same cells, R does slide there.
TEST(Tapes, LetNothingSlideAcrossThem) {
    EXPECT_EQ(Settled(Quiet({"R1", "2.", "", "1 = tape RbState{\"d\":7}", "2 = tape"})),
              "R1\n2.\n\n1 = tape RbState{\"d\":7}\n2 = tape");
    EXPECT_EQ(Settled(Quiet({"R1", "2.", "", "1 = stone", "2 = stone"})), ".1\n1R\n\n1 = stone");
}
