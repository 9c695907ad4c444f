/*
 * Tests the flow in which a player picks a booster and then a cell. The utility's routine runs in
 * a fiber that the fixture steps by hand, together with the clock and the board. Choose starts the
 * routine, the finger's events answer it, and Pass gives it time to react. The fixture is also the
 * result handler and notes the callbacks in story, so a test can check their order.
 */
#include "board/ElementTest.h"
#include "board/boosters/BoosterUtility.h"
#include "board/boosters/IBoosterSystem.h"
#include "board/matching/MovesTracker.h"
#include "board/play/IVisualGameboardFacade.h"
#include "board/systems/IStatsTrackingSystem.h"
#include "foundation/fibers/fiber.h"
#include "foundation/time/clock.h"

namespace {
// Stands in for the player's finger.
struct Finger final : IGameBoardInputMapping {
    // The tests raise Tapped with a cell already worked out, so these conversions just return
    // default values.
    Coord InputToCoord() const override { return {}; }
    Vector2 CoordToScreenPoint(Coord) const override { return {}; }
    Vector2 CoordToViewportPoint(Coord) const override { return {}; }
    Vector3 CoordToWorldPos(Coord) const override { return {}; }
    Coord ScreenPosToCoord(Vector2) const override { return {}; }
};

struct BoosterUtilityTest : testing::Test, IBoosterResultHandler {
    void BoosterTriggered() override { story += "triggered "; }
    void BoosterCancelled() override { story += "cancelled "; }

    // Starts the routine and gives it 0.2 seconds to begin waiting for a target, or to end if it
    // can't.
    void Choose(const std::string& id) {
        using_.Start(utility.TryPlaceAndRunBooster(id, *this));
        Pass(0.2f);
    }

    // Moves time on in steps of 0.02 seconds, so 0.1 seconds takes about five. The clock moves
    // first, so that the fiber and then the board see the new time.
    void Pass(float seconds) {
        for (const double end = frameClock.time + seconds; frameClock.time < end;) {
            frameClock.step = 0.02f;
            frameClock.time += frameClock.step;
            using_.Step();
            TickOnce(board);
        }
    }

    // The order of the members matters: the utility is built from the board and the finger, and
    // the fiber comes last so that it is destroyed before what its routine uses. The goal is a
    // piece the board lacks, which keeps the level from being won at once.
    Board board = Quiet({"RGB"}, {.goals = {{.pieceId = "stone", .pieceGoal = 1}}});
    Finger finger;
    BoosterUtility utility{board, finger};
    std::string story;
    Fiber using_{FiberBucket::Manual};
};
}  // namespace

TEST_F(BoosterUtilityTest, HitTheCellThatIsTapped) {
    int changes = 0;
    const Connection used = utility.OnBoosterUsed.Connect(
        [&](const std::string& id, Coord at) { story += id + " " + at.ToString() + " "; });
    const Connection changed = utility.BoosterAvailabilityChanged.Connect([&] { ++changes; });
    Choose("BoosterClearSingle");
    EXPECT_TRUE(utility.AwaitsTarget());
    EXPECT_FALSE(board->Input().IsBoardInteractable());
    // Raising the event only hands over the cell; the routine acts on it when Pass steps the
    // fiber.
    finger.Tapped.Raise({1, 0});
    Pass(0.1f);
    EXPECT_EQ(story, "triggered BoosterClearSingle [1,0] ");
    EXPECT_EQ(changes, 1);
    EXPECT_TRUE(board->Input().IsBoardInteractable());
    EXPECT_EQ(board->GetSystem<IStatsTrackingSystem>()->GetStat(StatsCategory::InGameBoosterUsed,
                                                                "BoosterClearSingle"),
              1);
    EXPECT_EQ(Settled(board), "R.B");
}

// The callback before runs ahead of the choice, and after runs once the utility has had time to
// ask for a target. The cases share one board, so the two that use up the moves come last: nothing
// gives the moves back.
TEST_F(BoosterUtilityTest, CancelledBoosterReopensTheBoard) {
    const struct {
        std::string_view rule, story;
        std::function<void()> before, after;
    } cases[] = {
        {"by a tap where the booster can't act", "cancelled ", [] {},
         [&] { finger.Tapped.Raise({5, 5}); }},
        {"by a press outside the board", "cancelled ", [] {},
         [&] { finger.PressedOutside.Raise(); }},
        {"by stopping the routine", "", [] {}, [&] { using_.Terminate(); }},
        {"by the end of the level", "cancelled ", [] {},
         [&] {
             // The tapped cell holds a piece and would do as a target, so it is the lack of moves
             // that cancels the booster.
             board->MovesTracker().AddMoves(-board->MovesTracker().CurrentMoves());
             finger.Tapped.Raise({1, 0});
         }},
        {"because no moves are left", "cancelled ",
         [&] { board->MovesTracker().AddMoves(-board->MovesTracker().CurrentMoves()); }, [] {}},
    };
    for (const auto& [rule, expected, before, after] : cases) {
        story.clear();
        before();
        Choose("BoosterClearSingle");
        after();
        Pass(0.1f);
        EXPECT_EQ(story, expected) << rule;
        EXPECT_TRUE(using_.IsTerminated()) << rule;
        EXPECT_FALSE(utility.AwaitsTarget()) << rule;
        EXPECT_FALSE(board->Input().IsBlockedExternally()) << rule;
    }
    EXPECT_EQ(Settled(board), "RGB");
}

// A tap outside the white list and a press outside the board are ignored here instead of
// cancelling, so the routine still waits and accepts the later tap on [2,0].
TEST_F(BoosterUtilityTest, OnlyHitCellsThatTheTutorialAllows) {
    board->Input().SetInputWhiteList({{2, 0}});
    Choose("BoosterClearSingle");
    finger.Tapped.Raise({0, 0});
    finger.PressedOutside.Raise();
    Pass(0.1f);
    EXPECT_EQ(story, "");
    finger.Tapped.Raise({2, 0});
    Pass(0.1f);
    EXPECT_EQ(story, "triggered ");
    EXPECT_EQ(Settled(board), "RG.");
}

TEST_F(BoosterUtilityTest, UnknownBoosterOrWonLevelEndsTheFlow) {
    Choose("nobody");
    EXPECT_EQ(story, "");
    EXPECT_TRUE(using_.IsTerminated());
    board = Quiet({"RGB"});  // without a goal, it's won at once
    // The member utility was built for the board that has just been replaced, so the new board
    // needs one of its own.
    BoosterUtility ofWon(board, finger);
    using_.Start(ofWon.TryPlaceAndRunBooster("BoosterBomb", *this));
    Pass(0.1f);
    EXPECT_EQ(story, "cancelled ");
}
