/*
 * Runs boosters straight through the board's booster system, without a player choosing a target. A
 * booster is triggered by its id and a cell, then works while the board ticks, so the tests settle
 * the board before they compare pictures and the order of hits. Others look at the system between
 * trigger and settling, or check which boosters are allowed or free.
 */
#include "board/ClosedCell.h"
#include "board/ElementTest.h"
#include "board/boosters/BoosterRegistry.h"
#include "board/boosters/BoosterStates.h"
#include "board/boosters/IBoosterSystem.h"
#include "board/magic/MagicSystem.h"
#include "board/matching/MovesTracker.h"
#include "board/seekers/SeekerSystem.h"

namespace {
IBoosterSystem& BoostersOf(GameBoard& board) { return *board.GetSystem<IBoosterSystem>(); }

// Triggers the booster inside StrikeBy, so that hits are recorded from the start and the board has
// settled on return. Boosters that need no cell can leave out the target.
Strike Use(GameBoard& board, std::string_view id, Coord at = noBoosterTarget) {
    return StrikeBy(board, [&] { BoostersOf(board).TriggerBooster(id, at); });
}
}  // namespace

TEST(Boosters, EachHitsItsOwnTargets) {
    // In the expected order, a is hit first. A line booster takes its row or column from the
    // target but starts at the end of the line: with the target at x = 2, the row is hit from x =
    // 5 down to x = 0, and the hole at x = 6 is skipped.
    const struct {
        std::string_view rule, id, before, after, order;
        Coord at;
    } cases[] = {
        {"one piece", "BoosterClearSingle", "RGB", "R.B", ".a.", {1, 0}},
        {"the cover first",
         "BoosterClearSingle",
         "1\n\n1 = R + cover*2",
         "1\n\n1 = R + cover",
         "a",
         {0, 0}},
        {"a row from the right",
         "BoosterClearHorizontal",
         "RGBRGB#\nGBRGBRG",
         "......#\nGBRGBRG",
         "fedcba#\n.......",
         {2, 1}},
        {"even across gaps", "BoosterClearHorizontal", "R#B", ".#.", "b#a", {0, 0}},
        {"a column from below",
         "BoosterClearVertical",
         "#R\n#G\nRB",
         "#.\n#.\nR.",
         "#c\n#b\n.a",
         {1, 2}},
    };
    for (const auto& [rule, id, before, after, order, at] : cases) {
        const Board board = Quiet({before});
        const Strike strike = Use(board, id, at);
        EXPECT_EQ(strike.picture, after) << rule;
        EXPECT_EQ(strike.order, order) << rule;
        EXPECT_FALSE(BoostersOf(board).IsAnyBoosterLogicRunning());
    }
}

// The attack removes B from under the target G before the booster strikes. If G fell, the booster
// could hit R in the target cell instead, and G would be left at the bottom rather than R.
TEST(Boosters, TargetPieceStaysInPlaceUntilItIsHit) {
    const Board board = Quiet({"R", "G", "B"});
    BoostersOf(board).TriggerBooster("BoosterClearSingle", {0, 1});
    Attack(board, {0, 0});
    EXPECT_EQ(Settled(board), ".\n.\nR");
}

TEST(Boosters, RunOnlyOnAllowedCells) {
    // Declared before the board, so that it outlives the board it is registered with.
    const ClosedCell closed({3, 0});
    const Board board = Quiet({"R.#G"});
    board->Cells().RegisterDisabledCellPredicate(closed);
    const auto cells = [&](std::string_view id) {
        std::string found;
        // Runs one cell past both ends of the board. Clearing a single piece needs a piece, so x =
        // 0 alone qualifies; the line boosters also accept the empty cell at x = 1, but neither
        // the hole nor the closed cell. The shuffle ignores the cell and accepts even x = -1 and x
        // = 4.
        for (int x = -1; x < 5; ++x)
            if (BoosterRegistry::TryGetBooster(id)->CanRunAt(board, {x, 0}))
                found += std::to_string(x);
        return found;
    };
    EXPECT_EQ(cells("BoosterClearSingle"), "0");
    EXPECT_EQ(cells("BoosterClearHorizontal"), "01");
    EXPECT_EQ(cells("BoosterClearVertical"), "01");
    EXPECT_EQ(cells("BoosterShuffle"), "-101234");
    // Triggering a booster on a cell it can't use, or with an unknown id, must leave the board as
    // it is.
    BoostersOf(board).TriggerBooster("BoosterClearSingle", {1, 0});  // nothing is there
    BoostersOf(board).TriggerBooster("nobody", {0, 0});
    EXPECT_EQ(Settled(board), "R.#G");
}

TEST(Boosters, ReplacePlainPiecesWithPowerPieces) {
    // Stones, covered pieces and power pieces are passed over. If no plain piece is left, as in
    // the last case, the board doesn't change.
    const struct {
        std::string_view id, before, after;
    } cases[] = {
        {"BoosterBomb", "1R2\n\n1 = stone\n2 = G + cover", "1b2\n\n1 = stone\n2 = G + cover"},
        {"BoosterMagic", "hR", "hm"},
        {"BoosterSeeker", "R", "s"},
        {"BoosterSeeker", "h.", "h."}};
    for (const auto& [id, before, after] : cases) {
        const Board board = Quiet({before});
        EXPECT_EQ(Use(board, id).picture, after) << id;
    }
    std::set<std::string> pictures;  // on one board, this booster's rockets all point the same way
    // Two uses turn both pieces into rockets. The seeds must produce both directions, while a
    // mixed pair such as hv would add a third picture to the set and fail.
    for (int seed = 1; seed < 20; ++seed) {
        const Board board = Quiet({"RG"}, {.seed = seed});
        Use(board, "BoosterRocket");
        pictures.insert(Use(board, "BoosterRocket").picture);
    }
    EXPECT_EQ(pictures, (std::set<std::string>{"hh", "vv"}));
}

TEST(Boosters, CanChangeMovesAndEnableDoubleMode) {
    const Board board = Quiet({"R"});
    const int moves = board->MovesTracker().CurrentMoves();
    // The expected count goes up by one for RemoveMove and down by one for each Addmove: from m to
    // m + 1, then to m - 1.
    Use(board, "RemoveMove");
    EXPECT_EQ(board->MovesTracker().CurrentMoves(), moves + 1);
    Use(board, "Addmove");
    Use(board, "Addmove");
    EXPECT_EQ(board->MovesTracker().CurrentMoves(), moves - 1);
    Use(board, "DoubleMagic");
    EXPECT_TRUE(board->GetSystem<MagicSystem>()->doubleMagicEnabled);
    Use(board, "DoubleSeeker");
    EXPECT_TRUE(board->GetSystem<SeekerSystem>()->doubleSeekersEnabled);

    // The goal can't be met because the board has no stone, so the level isn't won before the
    // shuffle.
    const Board mixed =
        BoardFrom({"RGB", "GBR", "BRG"}, {.goals = {{.pieceId = "stone", .pieceGoal = 1}}});
    const std::string before = PictureOf(mixed);
    EXPECT_NE(Use(mixed, "BoosterShuffle").picture, before);
}

TEST(Boosters, CanBeExclusiveOrFree) {
    const Board board = Quiet({"R"});
    IBoosterSystem& boosters = BoostersOf(board);
    int changes = 0;
    const Connection changed = boosters.BoosterAvailabilityChanged.Connect([&] { ++changes; });
    boosters.SetExclusiveBooster("BoosterShuffle");
    EXPECT_TRUE(boosters.IsBoosterAllowed("BoosterShuffle"));
    EXPECT_FALSE(boosters.IsBoosterAllowed("BoosterBomb"));
    boosters.SetExclusiveBooster("");
    EXPECT_TRUE(boosters.IsBoosterAllowed("BoosterBomb"));
    boosters.MakeBoosterFree("BoosterBomb", true);
    boosters.MakeBoosterFree("BoosterBomb", true);
    EXPECT_TRUE(boosters.IsBoosterFree("BoosterBomb"));
    boosters.MakeBoosterFree("BoosterBomb", false);
    EXPECT_FALSE(boosters.IsBoosterFree("BoosterBomb"));
    // Two calls set the exclusive booster and three set the free one. The repeated call counts
    // too, so listeners are told even when nothing has changed.
    EXPECT_EQ(changes, 5);

    boosters.MakeBoosterFree("BoosterShuffle", true);
    // Using another booster must not spend the free shuffle.
    boosters.TriggerBooster("BoosterClearSingle", {0, 0});
    EXPECT_TRUE(boosters.IsBoosterFree("BoosterShuffle"));
    boosters.TriggerBooster("BoosterShuffle", {0, 0});
    EXPECT_FALSE(boosters.IsBoosterFree("BoosterShuffle")) << "only one use is free";
}

TEST(Boosters, ReportTheirOriginToTheView) {
    const Board board = Quiet({"RGB", "GBR"});
    std::shared_ptr<const BoosterRunState> told;
    const Connection started = BoostersOf(board).OnBoosterStarted.Connect(
        [&](const IBoardBooster&, Coord, const auto& state) { told = state; });
    // The event has to be raised during this call, since told is read before the board ticks. The
    // origin is [2,1], where the row's hits begin, and not the target [0,1]. The shared state is
    // updated as the booster runs, so complete turns true once the board has settled.
    BoostersOf(board).TriggerBooster("BoosterClearHorizontal", {0, 1});
    const auto& line = dynamic_cast<const BoosterHitLineState&>(*told);
    EXPECT_EQ(line.origin, (Coord{2, 1}));
    EXPECT_TRUE(BoostersOf(board).IsAnyBoosterLogicRunning());
    EXPECT_FALSE(line.complete);
    ExpectToSettle(board);
    EXPECT_TRUE(line.complete);

    // Starting another booster replaces told, so line must not be read from here on.
    BoostersOf(board).TriggerBooster("BoosterClearVertical", {0, 1});
    board->Destroy();  // while the booster is running
    EXPECT_FALSE(BoostersOf(board).IsAnyBoosterLogicRunning());
}
