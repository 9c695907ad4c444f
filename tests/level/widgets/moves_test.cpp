/*
 * Checks the widgets that show how many moves are left, and the keys for cheats. GivenState holds
 * the number of moves, and the fixture puts it into the session data, where the widgets find it
 * when they are initialized. Left changes the number and raises MovesChanged; the tests then run
 * frames and look at texts, positions and scales. The cheat test uses only the input and the log.
 */
#include "engine/canvas/text.h"
#include "engine/input/input.h"
#include "engine/motion/register.h"
#include "foundation/call_log.h"
#include "foundation/text/format.h"
#include "level/next/GivenLevel.h"
#include "level/session/ILevelPlayStateReader.h"
#include "level/session/LevelSessionData.h"
#include "level/widgets/CheatBehaviour.h"
#include "level/widgets/MainLevelsMoveWidget.h"
#include "level/widgets/RemainingMovesWidgets.h"
#include "ui/views/WrittenScreen.h"

void RegisterLevelWidgetClasses();

namespace {
struct GivenState : ILevelPlayStateReader {
    const ILumoraLevel& LumoraLevel() const override { return level; }
    const LevelPlayingContext& Context() const override { return level.context; }
    LevelState State() const override { return LevelState::Failed; }
    int MovesUsed() const override { return 0; }
    BoardState GetBoardState() const override { return {}; }
    // Throws, as there is no attempt to return a reference to. A widget that asks for one makes
    // the test fail.
    ILevelAttempt& Attempt() const override { throw std::logic_error("no attempt"); }
    IStatsTrackingSystem* StatsTrackingSystem() const override { return nullptr; }
    int MovesLeft() const override { return moves; }

    void Left(int count) {
        // Stored before the event is raised, so a listener that reads MovesLeft gets the new
        // number as well.
        moves = count;
        MovesChanged.Raise(count);
    }
    GivenLevel level{"Main", 8};
    int moves = 7;
};

struct MovesWidgets : WrittenScreen {
    static void SetUpTestSuite() { RegisterOnce({RegisterMotion, RegisterLevelWidgetClasses}); }
    // Stored under the interface's type, because the widgets know only that. The members below are
    // complete before this body runs.
    MovesWidgets() { data.AddCustomData<ILevelPlayStateReader>(state); }

    const std::shared_ptr<GivenState> state = std::make_shared<GivenState>();
    // Must stay before data, which is constructed from it.
    const LevelSessionIdContainer id;
    LevelSessionData data{id};
};

// The banner's widget runs the Play action on its node, and the log then tells that it did.
struct Bell : Component {
    void Actions(ActionList& a) override {
        a("Play", [] { AddToLog("bell"); });
    }
};
}  // namespace

TEST_F(MovesWidgets, AddedOnesFlyToTheNumber) {
    files["Added"] = R"({ Text: {}, AnimatingAddMoves: { movesText: "." } })";
    Node& node =
        Show(R"({ MainLevelsMoveWidget: { movesText: "Number", animatingAddMovesTemplate: "Added",
        animateAddedMoveFromPivot: "From", addedMovesAnimationDuration: 0.25, scaleCurve: { keys: [{ value: 1 }] },
        movesTextScaleCurve: { keys: [{ value: 2 }, { time: 1, value: 1 }] } },
        children: { Number: { Text: {} }, From: {} } })");
    auto& widget = *node.Find<MainLevelsMoveWidget>();
    const auto& number = *node.FindNode("Number")->Find<Text>();
    widget.Initialize(data);
    EXPECT_EQ(number.Get(), "7");
    state->Left(3);
    // Lowers only the number on the screen, 3 − 1 = 2. The state still says 3.
    widget.DecreaseMoves(1);
    EXPECT_EQ(number.Get(), "2");

    const Fiber fiber(widget.AnimateAddedMoves(5, 0));
    // The number has changed and the flying text exists before any frame has passed.
    EXPECT_EQ(number.Get(), "0");
    EXPECT_EQ(node.FindNode("From")->FindBelow<Text>()->Get(), "+5");
    Frames(4);
    EXPECT_TRUE(fiber.IsTerminated());
    EXPECT_EQ(number.Get(), "5");
    EXPECT_EQ(node.FindNode("From")->FindBelow<Text>(), nullptr);
    // The routine ends when the added moves have arrived. The number is then still shrinking from
    // 2 to 1 on its own curve.
    EXPECT_GT(node.FindNode("Number")->scale.x, 1);
}

// The banner appears at exactly five moves. With five or fewer, the number pulses at each change.
// Neither animation starts again while it's still running.
TEST_F(MovesWidgets, WarnsWhenFewMovesAreLeft) {
    Node& node = Show(
        R"({ RemainingMovesBannerAlertWidget: { bannerTransform: "Banner", alertMessage: "Banner", yDeltaMovement: 100,
        downAnimationDuration: 0.125, onScreenDelayDuration: 0.25, upAnimationDuration: 0.125 },
        RemainingMovesCounterWidget: { movesLabelTransform: "Number", animationDuration: 0.125, scaleMultiplier: 2,
            scaleUpAnimationCurve: { keys: [{ value: 1 }] } },
        children: { Banner: { Text: {} }, Number: {} } })");
    // The base class finds both widgets, the banner and the counter.
    for (auto* const widget : node.FindAllBelow<RemainingMovesBaseWidget>())
        widget->Initialize(data);
    node.Add<Bell>();
    TakeLog();
    EXPECT_EQ(node.FindBelow<Text>()->Get(), "5 moves left!");
    // Returns whether the banner is down and the number is large, shortly after the moves
    // have changed.
    const auto shown = [&](int moves) {
        state->Left(moves);
        Frames(2);
        // The banner moves down, which is towards negative y, and rests at 0.
        std::string seen = node.FindNode("Banner")->position.y < 0 ? "banner " : "";
        if (node.FindNode("Number")->scale.x > 1) seen += "beat";
        // Lets both animations end before the next change. The banner needs 0.125 + 0.25 + 0.125 =
        // 0.5 seconds, and wouldn't start again while it's still moving.
        Frames(12);
        return seen;
    };
    EXPECT_EQ(shown(6), "");
    EXPECT_EQ(shown(5).substr(0, 6), "banner");
    EXPECT_EQ(shown(4).substr(0, 6) == "banner", false);
    // One bell for the three changes to 6, 5 and 4: it belongs to the banner, not to the pulse of
    // the number.
    EXPECT_EQ(TakeLog(), "bell");
    EXPECT_EQ(shown(5).substr(0, 6), "banner");  // moves were added meanwhile
    // The number rose from 4 to 5, so the banner appears without its bell.
    EXPECT_EQ(TakeLog(), "") << "the player has just bought these moves";
    EXPECT_EQ(node.FindNode("Banner")->position, Vector3());
    EXPECT_EQ(node.FindNode("Number")->scale, Vector3(1, 1, 1));
}

TEST_F(MovesWidgets, ShortLevelsAreWarnedOfLater) {
    // The warning comes at 0.4 of the level's moves, rounded down, but at no more than 5 and no
    // fewer than 2. 30 gives 12, so 5; 10 gives 4; 7 gives 2.8, so 2; 3 gives 1.2, which is raised
    // to 2.
    const std::pair<int, const char*> cases[] = {
        {30, "5 moves left!"}, {10, "4 moves left!"}, {7, "2 moves left!"}, {3, "2 moves left!"}};
    for (const auto& [moves, warning] : cases) {
        // Set without an event, before Initialize, which works out the warning from the moves at
        // that time.
        state->moves = moves;
        Node& node = Show(
            R"({ RemainingMovesBannerAlertWidget: { bannerTransform: ".", alertMessage: ".", largestShare: 0.4 }, Text: {} })");
        node.Find<RemainingMovesBaseWidget>()->Initialize(data);
        EXPECT_EQ(node.Find<Text>()->Get(), warning);
    }
}

TEST_F(MovesWidgets, OnlyOneCheatKeyCountsPerFrame) {
    auto& cheats = screen.AddChild("Cheats").Add<CheatBehaviour>();
    // The connections are kept in variables so that they last until the end of the test.
    const Connection win = cheats.CheatCompleteClicked.Connect([] { AddToLog("win"); });
    const Connection lose = cheats.CheatFailClicked.Connect([] { AddToLog("lose"); });
    TakeLog();
    // A wins over Q when both are pressed in one frame. Q alone then shows that its key works too.
    for (const std::vector<Key>& keys : {std::vector{Key::A, Key::Q}, std::vector{Key::Q}}) {
        for (const Key key : keys) input.PressKey(key);
        input.NextFrame();
        Frames(1);
        // The keys are released so that Q counts as newly pressed in the second round.
        for (const Key key : keys) input.PressKey(key, false);
        input.NextFrame();
    }
    EXPECT_EQ(TakeLog(), "win lose");
}
