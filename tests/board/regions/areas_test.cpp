/*
 * Checks closed areas of the board, which open once enough pieces have been collected for their
 * goal, and the first moves of a level, which may be limited to certain cells. Boards come from
 * pictures, where "areas = 0 2 1 3 crate*2" gives left, bottom, right and top, all inclusive, and
 * then the goal. Some tests hit pieces and let the board settle; others raise the collection event
 * themselves, which counts a piece without removing it. Levels with areas that can never open are
 * judged without making a board.
 */
#include "board/ElementTest.h"
#include "board/game/UnplayableLevels.h"
#include "board/goals/PieceCollectedForGoalState.h"
#include "board/level/UnboxingFeatureData.h"
#include "board/matching/PlayMove.h"
#include "board/play/BoardReport.h"
#include "board/regions/LevelRegionSystem.h"
#include "board/regions/LevelUnboxingSystem.h"
#include "board/regions/UnlockableAreasSystem.h"
#include "board/systems/BoardTime.h"
#include "board/targets/SeekersTargetEvaluationSystem.h"

namespace {
UnlockableAreasSystem& AreasOf(const Board& board) {
    return *board->GetSystem<UnlockableAreasSystem>();
}

// Ticks until the first area is open.
int TicksToOpen(const Board& board) {
    const UnlockableArea& area = *AreasOf(board).IterateAreas().front();
    // The limit turns an area that never opens into a failed comparison instead of an endless
    // loop.
    int ticks = 0;
    for (; !area.IsUnlocked() && ticks < 1000; ++ticks) TickOnce(board);
    return ticks;
}
}  // namespace

TEST(Areas, OpenWhenTheirGoalIsReached) {
    const Board board = Quiet(
        {"RG", "..", "..", "12", "", "1 = crate*1", "2 = crate*1", "areas = 0 2 1 3 crate*2"});
    // The cells must already be enabled when the event is raised, so that listeners see the board
    // as it is after the change.
    const Connection opened = board->Cells().EnabledCellsChanged.Connect(
        [&board] { EXPECT_FALSE(board->Cells().GetAll({0, 3})->IsDisabled()); });
    EXPECT_EQ(Settled(board), "RG\n..\n..\n11\n\n1 = crate*1") << "nothing falls out of the area";
    Attack(board, {0, 3});
    EXPECT_EQ(AfterAttack(board, {0, 0}), "RG\n..\n..\n.1\n\n1 = crate*1")
        << "nothing in the area is hit";
    EXPECT_EQ(BoardReport::Areas(board), "area 0 2 1 3 locked 1");
    Attack(board, {1, 0});
    // Two ticks after the last crate is hit, nothing is left of the goal, but the area is still
    // opening. The system keeps the board at work meanwhile, and R and G fall only afterwards.
    TickOnce(board);
    TickOnce(board);
    EXPECT_EQ(BoardReport::Areas(board), "area 0 2 1 3 opening 0");
    EXPECT_EQ(ListHeldPieces(board), "UnlockableAreasSystem is at work\n");
    EXPECT_EQ(Settled(board), "..\n..\n..\nRG");
    EXPECT_EQ(BoardReport::Areas(board), "");
}

// Areas wait for a second, and then take 0.75 seconds to open if they have up to 4 rows. Here, both
// are twice as fast, because nothing is falling.
TEST(Areas, HigherAreasOpenMoreSlowly) {
    // These areas start at row 0, so a top of 3, 4 or 8 means 4, 5 or 9 rows. Each row above four
    // adds 0.25 seconds: nine rows take 0.75 + 5 * 0.25 = 2.
    const struct {
        std::string_view area;
        float seconds;
    } cases[] = {{"areas = 0 0 0 3 R", 0.75f}, {"areas = 0 0 0 4 R", 1}, {"areas = 0 0 0 8 R", 2}};
    for (const auto& [area, seconds] : cases) {
        const Board board = Quiet({"..", "..", "..", "..", "..", "..", "..", "..", ".R", "", area});
        TickOnce(board);
        Attack(board, {1, 0});
        // For four rows, this is (1 + 0.75) / 2 = 0.875 seconds.
        EXPECT_NEAR(float(TicksToOpen(board)) * BoardTime::DeltaTime(), (1 + seconds) / 2, 0.07f)
            << area;
    }
}

TEST(Areas, ReportPositionAndSize) {
    const Board board = Quiet(
        {".....", ".....", ".....", ".....", ".....", ".....", "R....", "", "areas = 0 2 3 5 R"});
    const UnlockableArea& area = *AreasOf(board).IterateAreas().front();
    // Size counts cells, 3 - 0 + 1 = 4, while GetSize measures from the centre of the first cell
    // to that of the last, 3 - 0 = 3.
    EXPECT_EQ(area.Size(), Coord(4, 4));
    EXPECT_EQ(area.GetSize(), Vector2(3, 3));
    EXPECT_EQ(area.GetCentre(), Vector2(1.5f, 3.5f));
    EXPECT_EQ(area.TopCenter(), Vector3(1.5f, 5));
    EXPECT_TRUE(area.Contains({3, 2}));
    EXPECT_FALSE(area.Contains({4, 2}));
}

TEST(Areas, OverlappingAreasOpenOneByOne) {
    const Board board = Quiet({"...", "RGB", "", "areas = 0 1 1 1 R, 1 1 2 1 G"});
    const auto closed = [&board] {
        std::string cells;
        for (int x = 0; x < 3; ++x)
            cells += board->Cells().GetAll({x, 1})->IsDisabled() ? 'x' : '.';
        return cells;
    };
    EXPECT_EQ(closed(), "xxx");
    AfterAttack(board, {0, 0});
    // Cell (1, 1) belongs to both areas, so it stays closed until the second one is open too.
    EXPECT_EQ(closed(), ".xx");
    AfterAttack(board, {1, 0});
    EXPECT_EQ(closed(), "...");
}

// Each piece also counts for the level's own goal.
TEST(Areas, EachPieceCountsForTheFirstAreaThatNeedsIt) {
    const Board board = Quiet({"..#", "RRR", "", "areas = 0 1 0 1 R*2, 1 1 1 1 R", "goals = R*3"});
    const auto& areas = AreasOf(board).IterateAreas();
    const auto left = [&] {
        return std::pair(areas[0]->Goal().GoalAmountLeft(), areas[1]->Goal().GoalAmountLeft());
    };
    const IGoalData& goal = *board->GetSystem<IGoalsTracker>()->CollectGoals().front();
    board->Pieces().PieceCollectedForGoal.Raise(board.At(0, 0));
    EXPECT_TRUE(board.At(0, 0).States().HasState<PieceCollectedForGoalState>());
    // The first area takes pieces until it has its two; only the third piece goes to the second
    // area.
    EXPECT_EQ(left(), std::pair(1, 1));
    board->Pieces().PieceCollectedForGoal.Raise(board.At(1, 0));
    EXPECT_EQ(left(), std::pair(0, 1));
    board->Pieces().PieceCollectedForGoal.Raise(board.At(2, 0));
    EXPECT_EQ(left(), std::pair(0, 0));
    EXPECT_EQ(goal.GoalAmountLeft(), 0);
}

TEST(Areas, SeekersTargetAreasUntilTheirGoalIsReached) {
    const Board board = Quiet({"..", "RG", "", "areas = 0 1 1 1 R"});
    const auto values = [&board] { return BoardReport::Targets(board, ""); };
    EXPECT_NE(values().find("n:R at 0 0: 80 = UnlockableAreas 80"), std::string::npos) << values();
    // Once the goal is reached, the area must no longer add to the value of any target, even while
    // R is still on the board.
    board->Pieces().PieceCollectedForGoal.Raise(board.At(0, 0));
    EXPECT_EQ(values().find("UnlockableAreas"), std::string::npos) << values();
}

TEST(Areas, MatchAcrossTheirBorderOnceTheyAreOpen) {
    const Board board = Quiet({"RRR1", "", "1 = crate*1", "areas = 2 0 2 0 crate"});
    // The third R lies in the closed area, so only two are free and nothing matches. Hitting the
    // crate opens the area, and then all three go.
    EXPECT_EQ(Settled(board), "RRR1\n\n1 = crate*1");
    EXPECT_EQ(AfterAttack(board, {3, 0}), "....");
}

TEST(Areas, RegionStaysUntilAreasWithGoalPiecesAreOpen) {
    const Board board = Quiet({"..", "R1", "", "1 = crate*1", "goals = crate", "areas = 1 0 1 0 R",
                               "regions = 0 0 1 0, 0 1 1 1"});
    const auto& regions = *board->GetSystem<LevelRegionSystem>();
    for (int i = 0; i < 3; ++i) ExpectToSettle(board);
    EXPECT_EQ(regions.CurrentRegionIndex(), 0);
    // The crate that the level wants lies in the closed area. The first hit collects the R that
    // opens it, and the second can then reach the crate, which lets region 0 go.
    AfterAttack(board, {0, 0});
    AfterAttack(board, {1, 0});
    for (int i = 0; i < 3; ++i) ExpectToSettle(board);
    EXPECT_EQ(regions.CurrentRegionIndex(), 1);
}

TEST(Areas, AreRefusedWhenTheyCanNeverOpen) {
    // The last column has the left and bottom of the area and the piece it can't get, or nothing
    // if the level is accepted. In ".1.1", both crates lie in closed areas, so neither area can be
    // the first to open.
    const struct {
        std::string_view row, areas, lacking;
    } cases[] = {
        {"1.", "1 0 1 0 crate", ""},
        {"1.", "1 0 1 0 crate*2", "1 0 crate"},
        {".1", "1 0 1 0 crate", "1 0 crate"},
        {"5.", "1 0 1 0 jelly*2", "1 0 jelly"},
        // The second area contains what the first one needs.
        {"1.1.", "1 0 1 0 crate*2, 2 0 2 0 crate", ""},
        {".1.1", "1 0 1 0 crate, 3 0 3 0 crate", "1 0 crate"},
        {"3.", "1 0 1 0 letterbox*9", ""},  // counts each hit
        {"4.", "1 0 1 0 spool*3", ""},      // comes out of the box
        {"..", "1 0 1 0 b*2", ""},          // made by matches
        {"R.", "1 0 1 0 G", "1 0 n"},
        {"..", "1 0 1 0 dye", "1 0 dye"},  // would have to cover the area too
    };
    for (const auto& [row, areas, lacking] : cases) {
        const auto level = LevelFromPicture(std::string(row) + "\n\n1 = crate\n3 = letterbox\n" +
                                            "4 = dc\n5 = jelly\nareas = " + std::string(areas));
        ASSERT_TRUE(level) << level.error();
        const std::string why = FindLevelProblem(**level, GameAssets());
        // "1 0 crate" is split at its last space into "1 0" and "crate". For an empty text, the
        // result isn't used.
        const auto space = lacking.rfind(' ');
        EXPECT_EQ(why, lacking.empty()
                           ? ""
                           : "Level \"\": the area at " + std::string(lacking.substr(0, space)) +
                                 " can never open, because its goal \"" +
                                 std::string(lacking.substr(space + 1)) +
                                 "\" can't be reached while it's closed")
            << row << " " << areas;
    }
}

// ---------------------------------------------------------------- unboxing
TEST(Unboxing, LetsThePlayerTouchCertainCellsFirst) {
    // The empty mask in the middle is a step of its own and also takes a move to get past.
    const std::vector<std::vector<Coord>> masks{{{0, 0}, {1, 0}}, {}, {{4, 0}}};
    const Board board =
        Quiet({"hhhhhh"}, {.edit = [&](LevelData& level) {
                  for (const auto& mask : masks)
                      level.Edit<UnboxingFeatureData>().unboxingMoves.push_back({mask});
              }});
    const auto& unboxing = *board->GetSystem<LevelUnboxingSystem>();
    for (const auto& mask : masks) {
        EXPECT_FALSE(unboxing.IsUnboxingComplete());
        EXPECT_EQ(board->Input().InputWhiteList(), mask);
        // No piece is swapped: the event alone brings in the next mask.
        board->Input().MadeMove.Raise({});
    }
    EXPECT_TRUE(unboxing.IsUnboxingComplete());
    EXPECT_FALSE(board->Input().HasInputMaskActive());
    // A mask that is set after the opening isn't the system's own, so the next move mustn't remove
    // it.
    board->Input().SetInputWhiteList({{1, 0}});
    board->Input().MadeMove.Raise({});
    EXPECT_TRUE(board->Input().HasInputMaskActive()) << "the opening is over";
}

TEST(Unboxing, IsCompleteInLevelsWithoutIt) {
    const Board board = Quiet({"RR"});
    EXPECT_TRUE(board->GetSystem<LevelUnboxingSystem>()->IsUnboxingComplete());
}
