// Puzzles on the board, and the fingers on them.
#include "board/ElementTest.h"
#include "board/game/UnplayableLevels.h"
#include "board/level/LevelRegions.h"
#include "board/physics/PhysicsSystem.h"
#include "board/puzzles/PhysicsPuzzleSystem.h"
#include "board/puzzles/PullThePinPhysicsPuzzle.h"
#include "board/puzzles/RotatingPhysicsPuzzle.h"

#include <cmath>
#include <gtest/gtest.h>

namespace {
struct PuzzleTest : testing::Test {
    // The puzzle takes three by three cells: "1" marks the cell that holds it, at (0, 2), and "c"
    // the eight others it covers. Rows count upwards from the last line of the picture. The goal
    // replaces any goals in the options.
    static Board Make(const char* kind, const BoardOptions& options = {}) {
        BoardOptions withGoal = options;
        withGoal.goals = {{.pieceId = "stone", .pieceGoal = 9}};
        const std::string sign = std::string("1 = ") + kind;
        return Quiet({"ccc..", "ccc..", "1cc..", ".....", ".....", "", sign,
                      "c = (" + std::string(kind) + ")"},
                     withGoal);
    }
    static PhysicsPuzzleSystem& Puzzles(const Board& board) {
        return *board->GetSystem<PhysicsPuzzleSystem>();
    }
    // Each call is one tick, so a gesture is a series of calls with one position each. An empty
    // optional means that no finger is down.
    static void Touch(const Board& board, std::optional<Vector2> finger) {
        Puzzles(board).finger.Set(finger);
        TickOnce(board);
    }
    static std::string State(const Board& board) { return Puzzles(board).States().at(0).state; }
};
}  // namespace

TEST_F(PuzzleTest, WaterAppearsInTheFifthTick) {
    const Board board = Make("drum");
    const auto water = [&] { return board->GetSystem<PhysicsSystem>()->CalculateWaterStats(); };
    EXPECT_EQ(water().maxPossible, 20);  // already includes the drum's water
    // The water arrives all at once: none after four ticks, all 20 after the fifth. The maximum
    // must not grow when it does.
    for (int tick = 1; tick <= 4; ++tick) TickOnce(board);
    EXPECT_EQ(water().current, 0);
    TickOnce(board);
    EXPECT_EQ(water().current, 20);
    EXPECT_EQ(water().maxPossible, 20);
    ExpectToSettle(board);
    EXPECT_EQ(State(board), "open");
}

TEST_F(PuzzleTest, ADrumFollowsTheFingerThatGrabbedIt) {
    const Board board = Make("drum");
    ExpectToSettle(board);
    // (2, 4) is the corner opposite to the cell that holds the piece, so the lookup must also work
    // from a covered cell. The cast throws if the puzzle isn't a rotating one.
    const auto& drum = dynamic_cast<RotatingPhysicsPuzzle&>(*Puzzles(board).TryFindPuzzle({2, 4}));
    EXPECT_EQ(drum.Centre(), (Vector2{1, 3}));
    Touch(board, Vector2{4, 3});  // next to it
    Touch(board, Vector2{1, 3});  // onto it: the drag starts here
    Touch(board, Vector2{1, 4});
    EXPECT_EQ(drum.Angle(), 0);  // at the centre, the finger had no direction yet
    // From above the centre to its left is a quarter turn of the finger, and the drum turns 0.7
    // times as far: 90 * 0.7 = 63. The next quarter, to a point below, adds another 63.
    Touch(board, Vector2{0, 3});
    EXPECT_NEAR(drum.Angle(), 63, 0.01f);
    Touch(board, Vector2{1, -9});  // the finger can be anywhere
    EXPECT_NEAR(drum.Angle(), 126, 0.01f);
    board->Input().DisableInput();
    Touch(board, Vector2{9, 3});
    EXPECT_NEAR(drum.Angle(), 126, 0.01f);
}

TEST_F(PuzzleTest, DrumEmptiesWhenTurnedOver) {
    const Board board = Make("drum");
    ExpectToSettle(board);
    for (int tick = 0; tick <= 60; ++tick) {
        // The finger starts straight above the centre, at (1, 4), and goes anticlockwise through
        // 0.72 of a circle, about 259 degrees. At 0.7 times that, the drum turns about 181
        // degrees, just past upside down.
        const float angle = 6.28f * 0.72f * float(tick) / 60;
        Touch(board, Vector2{1 - sinf(angle), 3 + cosf(angle)});
    }
    Touch(board, {});
    ExpectToSettle(board);
    EXPECT_EQ(State(board), "solved");
    EXPECT_EQ(PictureOf(board).size(), PictureOf(Make("drum")).size());  // the drum stays there
}

TEST_F(PuzzleTest, PinsArePulledOnRelease) {
    const Board board = Make("pins");
    ExpectToSettle(board);
    const auto& puzzle =
        dynamic_cast<PullThePinPhysicsPuzzle&>(*Puzzles(board).TryFindPuzzle({1, 3}));
    // These are copies, because a pulled pin moves and its old position is compared below.
    const Vector2 upper = puzzle.Pins()[0].Position(), lower = puzzle.Pins()[1].Position();
    Touch(board, upper);
    Touch(board, Vector2{1, 9});  // off it again
    Touch(board, {});
    EXPECT_FALSE(puzzle.Pins()[0].IsPulled());
    // The finger comes down away from the pins and slides onto one. What counts is where it is
    // when it's lifted.
    Touch(board, Vector2{4, 0});
    Touch(board, upper);
    Touch(board, {});
    EXPECT_TRUE(puzzle.Pins()[0].IsPulled());
    ExpectToSettle(board);
    EXPECT_LT(puzzle.Pins()[0].Position().x, upper.x - 9);
    EXPECT_EQ(State(board), "open");  // the lower pin still holds the water
    Touch(board, lower);
    board->Input().DisableInput();  // this also releases the pin
    // With input off, this touch mustn't matter, but its tick lets the puzzle go on after the
    // release.
    Touch(board, lower);
    ExpectToSettle(board);
    EXPECT_EQ(State(board), "solved");
}

TEST_F(PuzzleTest, RegionStaysUntilThePuzzleIsSolved) {
    const auto regions = [](LevelData& level) {
        level.Edit<LevelRegions>().regions = {{.top = 4, .bottom = 2, .left = 0, .right = 4},
                                              {.top = 1, .bottom = 0, .left = 0, .right = 4}};
    };
    const Board board = Make("drum", {.edit = regions});
    ExpectToSettle(board);
    const LevelRegion here{.top = 4, .bottom = 2, .left = 0, .right = 4},
        there{.top = 1, .bottom = 0, .left = 0, .right = 4};
    // Bounds are inclusive: rows 2 to 4 hold the whole drum, and rows 0 and 1 none of it.
    EXPECT_FALSE(Puzzles(board).CanAdvanceRegion(here));
    EXPECT_TRUE(Puzzles(board).CanAdvanceRegion(there));
    // The flag alone lets the region go, so no water has to be drained here.
    board.At(0, 2).GetState<PhysicsPuzzleState>()->puzzleComplete = true;
    EXPECT_TRUE(Puzzles(board).CanAdvanceRegion(here));
}

TEST_F(PuzzleTest, UnknownPuzzleDoesNotBlockTheRegion) {
    const Board board = Quiet({"...t", "....", "....", "", "t = tap"},
                              {.goals = {{.pieceId = "stone", .pieceGoal = 9}}});
    // FindLevelProblem reports such a name in a level, so the piece is added once the board
    // exists.
    const auto name = [](Piece& piece) {
        piece.GetState<PhysicsPuzzleState>()->puzzleId = "Mangle";
    };
    board->Pieces().CreatePieceAt("drum", {0, 0}, name, name);
    const LevelRegion whole{.top = 2, .bottom = 0, .left = 0, .right = 3};
    EXPECT_FALSE(Puzzles(board).CanAdvanceRegion(whole));
    // One tick is enough to let the region go, although the state still reads "loading".
    // Otherwise, a puzzle that can't be loaded would hold the region forever.
    TickOnce(board);
    EXPECT_TRUE(Puzzles(board).CanAdvanceRegion(whole));
    EXPECT_EQ(State(board), "loading");
}

TEST_F(PuzzleTest, CopiedStateStartsUnsolved) {
    PhysicsPuzzleState state;
    state.puzzleId = "Drum";
    state.puzzleLoaded = state.puzzleComplete = true;
    const auto copy = state.CreateCopy();
    // The two differ in puzzleComplete, so the comparison must leave that flag out.
    EXPECT_TRUE(copy->CompareValues(state));
    EXPECT_FALSE(static_cast<PhysicsPuzzleState&>(*copy).puzzleComplete);
}

TEST(WaterFaults, AreReportedBeforeABoardIsCreated) {
    // In the fourth level, the water lies in the second region, which is closed at the start. The
    // last level is accepted, so its fault is empty.
    constexpr struct {
        const char *picture, *fault;
    } levels[] = {
        {"..\n\ngoals = water*50",
         "Level \"\": its goal is water, but nothing on the board gives any"},
        {"t.\n\nt = tap\nflow = Water 0\ngoals = water*50",
         "Level \"\": its goal is water, but nothing on the board gives any"},
        {"t.\n\nt = tap\ngoals = water*200",
         "Level \"\": a water goal must be from 1 to 100 per cent, not 200"},
        {"1.\n..\n\n1 = water\nregions = 0 0 1 0, 0 1 1 1\ngoals = water*50",
         "Level \"\": its goal is water, but the water at [0,1] never flows: no cell with "
         "water, taps or drains is open at the start"},
        {".1\n\n1 = drum PhysicsPuzzleState{\"id\":\"Mangle\"}",
         "Level \"\": unknown puzzle at [1,0]"},
        {"t.\n\nt = tap\ngoals = water*50", ""},
    };
    // The arguments of the comparison below are evaluated in no fixed order, so this call makes
    // sure that the assets are there before the first picture is read.
    GameAssets();
    for (const auto& [picture, fault] : levels)
        EXPECT_EQ(FindLevelProblem(**LevelFromPicture(picture), GameAssets()), fault);
}
