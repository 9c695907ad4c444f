/*
 * Checks how goals count pieces: a fixed number, all pieces of a kind, items that aren't needed to
 * win, and large blockers with logic of their own. Apart from the logic for retractable blockers,
 * which is made directly, goals come from the level of a board built from a picture. The tests
 * collect, remove or hit pieces, then ask the tracker or a single goal what is left, and some
 * compare the order of events as text.
 */
#include "board/BoardFrom.h"
#include "board/ClosedCell.h"
#include "board/attacks/Health.h"
#include "board/blockers/IRetractableBlockerGroups.h"
#include "board/blockers/RetractableBlockerState.h"
#include "board/goals/BlockerGoalLogics.h"
#include "board/goals/PieceCollectedForGoalState.h"
#include "foundation/log/recorded_log.h"

#include <gtest/gtest.h>

namespace {
IGoalsTracker& GoalsOf(const Board& board) { return *board->GetSystem<IGoalsTracker>(); }

// Numbers follow the order of the level's goals, and a number past the last one throws.
const IGoalData& GoalOf(const Board& board, std::size_t number = 0) {
    return *GoalsOf(board).CollectGoals().at(number);
}

// Records the events that the goal panel gets.
struct Story {
    // The callbacks keep this, so a Story must stay where it was made. It hears state changes of
    // the goals that exist now.
    explicit Story(const Board& board) {
        kept.push_back(GoalsOf(board).PieceCollected.Connect([this](Piece&) { text += "piece "; }));
        kept.push_back(GoalsOf(board).PieceAdded.Connect([this](Piece&) { text += "new "; }));
        for (const auto& goal : GoalsOf(board).CollectGoals())
            kept.push_back(goal->GoalStateChanged.Connect([this] { text += "state "; }));
    }

    std::string TakeLog() { return std::exchange(text, ""); }

    std::string text;
    std::vector<Connection> kept;
};

// Marks a piece so that its removal raises no goal events.
struct InPortalState final : StateBase<InPortalState>, IGoalTrackingIgnoreState {};

void Hit(const Board& board, Piece& piece) {
    board->Attacking().CreateAttackScope().DirectHit(piece);
}
}  // namespace

// ---------------------------------------------------------------- a fixed number of pieces
TEST(Goals, EachPieceCountsForTheFirstOpenGoal) {
    const LevelGoal red{"n", 1, false, false, MatchColors::Red};
    const Board board = BoardFrom({"R."}, {.goals = {red, red, {"n", 1}}});
    auto& goals = GoalsOf(board);
    int won = 0;
    const Connection all = goals.AllGoalsWasCompleted.Connect([&won] { ++won; });
    const auto left = [&] {
        std::string text;
        for (const auto& goal : goals.CollectGoals())
            text += std::to_string(goal->GoalAmountLeft());
        return text;
    };
    EXPECT_TRUE(goals.HasActiveGoal(board.At(0, 0)));
    EXPECT_FALSE(goals.IsGoalReached("n", MatchColors::Green));  // there's no goal for it
    // The red piece stays on the board and is collected three times: the first time fills goal
    // one, the second goal two, and the third finds no open goal, since the last one takes pieces
    // without a colour.
    for (const auto expected : {"011", "001", "001"}) {
        board->Pieces().CollectForGoal(board.At(0, 0));
        EXPECT_EQ(left(), expected);
    }
    EXPECT_TRUE(goals.IsGoalReached("n", MatchColors::Red));
    EXPECT_FALSE(goals.CompletedAllGoals());  // a piece without a colour is still wanted
    board->Pieces().CollectForGoal(*board->Pieces().CreatePieceAt("n", {1, 0}));
    EXPECT_TRUE(goals.CompletedAllGoals() && goals.CompletedAllGoals());
    // Each call that finds all goals reached raises the event again, so the two calls above give
    // 2.
    EXPECT_EQ(won, 2);
}

TEST(Goals, CountHitsNeededForTheWeakestPieces) {
    // Adds up the hits of the weakest wanted pieces: three crates of 1 and two of 3 give 3 + 6 =
    // 9. The result doesn't go below the amount wanted: two crates of 2 make 4 hits, but 6 pieces
    // are wanted, so it's 6. The crate of 100 adds nothing to the 3 of its neighbour.
    const struct {
        std::string_view board;
        int amount, health;
    } cases[] = {
        {"11122\n\n1 = crate*1\n2 = crate*3", 5, 9},
        {"11111\n\n1 = crate*1", 4, 4},
        {"11...\n\n1 = crate*2", 6, 6},
        {"12\n\n1 = crate*3\n2 = crate*100", 2, 3},
        {"1\n\n1 = crate*3", 0, 0},
    };
    for (const auto& [picture, amount, health] : cases)
        EXPECT_EQ(GoalOf(BoardFrom({picture}, {.goals = {{"crate", amount}}})).GoalHealthLeft(),
                  health)
            << picture;
    const Board stones = BoardFrom({"11", "", "1 = stone"}, {.goals = {{"stone", 7}}});
    EXPECT_EQ(GoalOf(stones).GoalHealthLeft(), 7);
}

// ---------------------------------------------------------------- all pieces, and items
TEST(Goals, ClearAllGoalCountsPiecesOnTheBoard) {
    const BoardAssets assets =
        AssetsWith("weaver: { CarpetSpawner: { carpetPieceDefinition: \"floor\" } }");
    const Board board = BoardFrom({"12", "3.", "", "1 = floor", "2 = weaver", "3 = floor*3 + R"},
                                  {.goals = {{"floor", 0, true}}, .assets = &assets});
    Pieces& pieces = board->Pieces();
    const auto floorAt = [&](Coord at) -> Piece& {
        return *pieces.GetPieceAt(at, BoardLayer::Bottom, CellsFilter::AllCells);
    };
    Story story(board);
    // The plain floor needs 1 hit and the one under the red piece 3. The 0 in the goal plays no
    // part, as the goal asks for all pieces.
    EXPECT_EQ(GoalOf(board).GoalHealthLeft(), 4);
    EXPECT_TRUE(GoalsOf(board).CellContributesTowardsActiveGoal(*board->Cells().GetAll({0, 0})));
    EXPECT_FALSE(GoalsOf(board).CellContributesTowardsActiveGoal(*board->Cells().GetAll({1, 0})));

    pieces.Remove(floorAt({0, 1}));
    EXPECT_EQ(story.TakeLog(), "piece state ");
    pieces.CreatePieceAt("floor", {0, 1});
    EXPECT_EQ(story.TakeLog(), "new state ");
    for (const Coord at : {Coord{0, 0}, Coord{0, 1}}) {
        // The marked pieces drop out of the count although no event tells of it, so the amount
        // left can't be worked out from events alone.
        floorAt(at).States().AddState<InPortalState>();
        pieces.Remove(floorAt(at));
    }
    EXPECT_EQ(story.TakeLog(), "");
    EXPECT_EQ(GoalOf(board).GoalAmountLeft(), 0);
    EXPECT_FALSE(GoalsOf(board).CompletedAllGoals());  // the weaver could still lay more floor
    pieces.Remove(board.At(1, 1));
    EXPECT_TRUE(GoalsOf(board).CompletedAllGoals());
}

TEST(Goals, ItemGoalsAreNotNeededToWin) {
    const BoardAssets assets = AssetsWith("coins: { CollectItem: { collectAmount: 5 } }");
    const Board board = BoardFrom({"111", "", "1 = coins"},
                                  {.goals = {{"coins", 3, false, true}}, .assets = &assets});
    EXPECT_TRUE(GoalsOf(board).CompletedAllGoals());
    board->Pieces().Remove(board.At(0, 0));
    board.At(1, 0).States().AddState<InPortalState>();
    board->Pieces().Remove(board.At(1, 0));
    // Three coins stand for 15. Two are gone, one of them with the ignore state, and the last is
    // worth 5.
    EXPECT_EQ(GoalOf(board).GoalAmountLeft(), 5);
}

TEST(Goals, IgnorePiecesThatFallIntoDisabledCells) {
    const BoardAssets assets = AssetsWith("nut: { DropCollectible: {}, Gravity: {} }");
    const ClosedCell closed({0, 0});
    const Board board =
        BoardFrom({"11", "..", "", "1 = nut"}, {.goals = {{"nut", 2}}, .assets = &assets});
    // The nut at (0, 1) now has a closed cell below it and stops mattering, while the one at (1,
    // 1) still has an open way down.
    board->Cells().RegisterDisabledCellPredicate(closed);
    const auto matters = [&](Coord at) {
        return GoalsOf(board).CellContributesTowardsActiveGoal(*board->Cells().GetAll(at));
    };
    EXPECT_FALSE(matters({0, 1}));
    EXPECT_TRUE(matters({1, 1}));
}

// ---------------------------------------------------------------- large blockers
TEST(Goals, ReportEachHitOnAMegaBlocker) {
    const BoardAssets assets = AssetsWith(
        "mega: { hits: \"Power\", Health: { hitPoints: 2 },"
        "        PieceSpecificGoalLogic: { goalLogicType: \"MegaBlocker\" } },"
        "rock: { PieceSpecificGoalLogic: { goalLogicType: \"MegaBlocker\" } }");
    const Board board = BoardFrom({"1.2", "", "1 = mega", "2 = rock"},
                                  {.goals = {{"mega"}, {"rock"}}, .assets = &assets});
    Story story(board);
    Piece& mega = board.At(0, 0);
    Hit(board, mega);
    // Each hit counts, not just the last one. Here the goal's state changes before the piece is
    // reported, the reverse of a clear-all goal.
    EXPECT_EQ(story.TakeLog(), "state piece ");
    EXPECT_EQ(GoalOf(board).GoalAmountLeft(), 1);
    EXPECT_TRUE(mega.States().HasState<PieceCollectedForGoalState>());
    Hit(board, mega);
    TickOnce(board);
    EXPECT_EQ(story.TakeLog(), "state piece ");
    EXPECT_TRUE(GoalOf(board).IsGoalComplete());

    EXPECT_EQ(GoalOf(board, 1).GoalAmountLeft(), 1);  // a piece without hit points counts as 1
    board->Pieces().Remove(board.At(2, 0));
    EXPECT_TRUE(GoalsOf(board).CompletedAllGoals());
}

TEST(Goals, CountRetractableBlockersByTheirRoots) {
    // Gives 3 health for each group. The goal reads it through a pointer whenever it's asked, so
    // this object has to outlive the goal.
    struct : IRetractableBlockerGroups {
        int Count() const override { return count; }
        int GetTotalHealthLeft() const override { return 3 * count; }
        int GetPositionOnGroup(const Piece&) const override { return 0; }
        int count = 1;
    } groups;
    const BoardAssets assets = AssetsWith("arm: {}");
    const Board board = BoardFrom({"11", "", "1 = arm"}, {.assets = &assets});
    Piece& root = board.At(0, 0);
    auto& rootState = root.States().AddState<RetractableBlockerState>();
    // A piece whose state has a child doesn't count, so of the two cells just (0, 0) contributes.
    board.At(1, 0).States().AddState<RetractableBlockerState>().child = &rootState;
    const RetractableBlockerGoalLogic goal(&groups, {"arm"});
    EXPECT_EQ(goal.GoalHealthLeft(), 3);
    EXPECT_TRUE(goal.CellContributesTowardsActiveGoal(*root.Cell()));
    EXPECT_FALSE(goal.CellContributesTowardsActiveGoal(*board.At(1, 0).Cell()));
    groups.count = 0;
    EXPECT_TRUE(goal.IsGoalComplete());
}

TEST(Goals, UncountableGoalsAreReported) {
    const BoardAssets assets =
        AssetsWith("rock: { PieceSpecificGoalLogic: { goalLogicType: \"MegaBlocker\" } }");
    // Has to exist before the board, because the warnings come while the board is being built. The
    // goal for "n" gives none.
    RecordedLog log;
    BoardFrom({"R"}, {.goals = {{"n", 1}, {"nobody", 1}, {"rock"}},
                      .edit = [](LevelData& level) { level.name = "first"; },
                      .assets = &assets});
    EXPECT_EQ(log.Take(),
              "warning Goals: Level \"first\" has a goal for \"nobody\", but there is no such "
              "piece\n"
              "warning Goals: Level \"first\" has a goal for \"rock\", which has no hit points to "
              "count, so each piece counts 1 until it's removed\n");
}
