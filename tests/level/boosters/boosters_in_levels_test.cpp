/*
 * Runs the booster flows on a small shown board, and checks the booster buttons and the present
 * for a newly unlocked booster. The flows are routines: the fixture steps them by hand, one frame
 * at a time, while listeners on the board's power pieces note what was placed and when. Items,
 * running times and the boosters system come from one shared base, which the present test uses
 * without a board.
 */
#include "economy/items/OwnedItems.h"
#include "economy/times/RunningTime.h"
#include "engine/motion/particles.h"
#include "engine/node/rectangle.h"
#include "level/boosters/AddBoosterFlows.h"
#include "level/boosters/BoosterPanelSimplePositionAnimation.h"
#include "level/boosters/BoosterStateInfo.h"
#include "level/boosters/BoostersUnlockedRewarded.h"
#include "level/next/GivenLevel.h"
#include "level/next/ProgressionInMemory.h"
#include "level/session/ILevelSessionEvents.h"
#include "level/session/LevelSessionData.h"
#include "level/session/PreAttemptData.h"
#include "level/start/AddBoostersData.h"
#include "level/start/BoostersSystem.h"

// Must come after the includes above, because its function Picture hides the class Picture.
#include "board/boosters/IBoosterSystem.h"
#include "board/boosters/IBoosterUtility.h"
#include "board/power/IPowerPieceUtility.h"
#include "board/view/ShownBoard.h"

// Declared outside the unnamed namespace, because inside it these would be different functions
// without a definition.
void RegisterBoostersClasses();
void RegisterLevelBoostersClasses();

namespace {
// The order of the members matters: the system is built from the inventory of the base and from
// the times declared just before it.
struct GivenBoosters : OwnedItems {
    RunningTime time{*this};
    BoostersSystem system{inventory, time.unlimited};
};

// A board of plain pieces, all of which are needed for a goal.
struct FlyingBoostersTest : GivenBoosters, ShownBoard {
    FlyingBoostersTest() {
        // The fixture is built anew for each test, but the static variable makes the registration
        // happen once per process.
        static const bool registered =
            (RegisterBoostersClasses(), RegisterLevelBoostersClasses(), true);
        static_cast<void>(registered);
        // The trail loops, so it goes on until something stops it; TrailEndsWhenTheBoosterLands
        // depends on that.
        looks["LevelPlaying/Effects/PreGameBoosterFlyEffect"] = R"({ world: true,
            PieceToBoardAnimation: { baseDuration: 0.3, startEffect: "Trail", impactEffect: "Dust" },
            children: {
                Trail: { SimpleParticleEffect: { particles: "Trail" },
                         Particles: { playsByItself: false, loops: true } },
                Dust: { SimpleParticleEffect: { particles: "Dust" }, Particles: {} } } })";
        looks["Panel"] = R"({ BoosterPanelSimplePositionAnimation: {
            toAnimate: ".", pivotIn: ".", pivotOut: "." } })";
        goals = {{"n", 99}};
        screen.AddRectangle().SetSize({1080, 1920});
    }

    // Returns the power pieces in the order of placing, and the tenths of a second until the board
    // first held a piece in place for them.
    std::string RunAndReport(Routine flow) {
        // Negative means that nothing was held yet, so later holds don't overwrite the first time.
        // A run without any hold would report "after -9", as -10 + 0.5 is cut to -9.
        float held = -1;
        std::string order;
        const Connection holds = facade->PowerPieceUtility()->PieceHeld.Connect([&](Coord, Hold) {
            if (held < 0) held = seconds;
        });
        const Connection placed = facade->PowerPieceUtility()->PowerPiecePlaced.Connect(
            [&](Piece& piece) { order += piece.Definition().id; });
        Fiber fiber(std::move(flow), FiberBucket::Manual);
        // The listeners read this counter during a step, so it must be advanced after the step and
        // its frame. It starts at 0 for each run, which lets one test run several flows.
        for (seconds = 0; fiber.Step(); seconds += frameClock.step) Frames(1);
        // Adding a half rounds to the nearest tenth, so that small errors from summing up frames
        // don't turn 3 into 2.
        return Format("{0} after {1}", order, int(held * 10 + 0.5f));
    }

    Node& screen = tree.AddScene("Screen");
    float seconds = 0;
};
}  // namespace

TEST_F(FlyingBoostersTest, EachBoosterGetsItsOwnCell) {
    AddBoostersData chosen;
    chosen.AddPregameBoosters("BoosterBomb", 2);
    // Of these four, two bombs and one magic piece arrive, hence "bbm" and three power pieces: the
    // cross is left out and the rocket has an amount of 0.
    chosen.AddPregameBoosters("BoosterCross", 1);  // boards don't support it
    chosen.AddAdBoosters("BoosterMagic", 1);
    chosen.AddAdBoosters("BoosterRocket", 0);
    PreAttemptData data;
    data.AddData(chosen);
    for (const bool comingFromTutorial : {false, true}) {
        // A fresh board for each round, since the last one already holds power pieces. The same
        // data serves both rounds, so running the flow must not use it up.
        Show("RGBR\nGRGB\n", "");
        EXPECT_EQ(RunAndReport(
                      MainAddPreGameBoosterFlow().Run(data, *facade, screen, comingFromTutorial)),
                  comingFromTutorial ? "bbm after 0" : "bbm after 3");
        EXPECT_EQ(facade->PowerPieceUtility()->NumberOfPowerPiecesOnBoard(), 3);
    }
    // Two cells take the two bombs. The rocket finds no plain piece left to replace, and the flow
    // must still end.
    Show("RG\n", "");
    EXPECT_EQ(
        RunAndReport(AddContinueBoostersFlow().Run(
            {{"BoosterBomb", 2}, {"BoosterMagic", 0}, {"BoosterRocket", 1}}, *facade, screen)),
        "bb after 0")
        << "there is no room for more";
}

// The effect's node exists for a moment longer, but the trail must have ended.
TEST_F(FlyingBoostersTest, TrailEndsWhenTheBoosterLands) {
    Show("RGB\n", "");
    RunAndReport(AddContinueBoostersFlow().Run({{"BoosterBomb", 1}}, *facade, screen));
    const Node* const trail = screen.FindNode("PreGameBoosterFlyEffect/Trail");
    ASSERT_TRUE(trail);
    EXPECT_FALSE(trail->Find<Particles>()->IsAlive());
}

TEST_F(FlyingBoostersTest, MovesAreAddedAtOnce) {
    Show("RGB\n", "");
    const int before = facade->GetMovesLeft();
    PreAttemptData data;
    RunAndReport(MainAddMovesFlow().AddExtraMoves(data, *facade, screen));
    // Without any moves in the data the flow leaves the count as it was.
    EXPECT_EQ(facade->GetMovesLeft(), before);
    data.AddData(AddMovesData{5});
    RunAndReport(MainAddMovesFlow().AddExtraMoves(data, *facade, screen));
    EXPECT_EQ(facade->GetMovesLeft(), before + 5);
}

// Walks one booster through the states of its button. Disabled doesn't tell its reason, so the
// obstacles are set up one after another, and each is taken back before the next is tried.
TEST_F(FlyingBoostersTest, TheirButtonsSayWhetherTheyCanBeUsed) {
    using enum BoosterState;
    Show("RGB\n", "");
    const GivenLevel level("Main", 11);
    BoosterStateInfo info(*facade, level, system.boosters);
    const auto get = [&](const char* id, const char* selected = "") {
        return info.Get(*system.boosters.GetBoosterDefinition(id), selected);
    };
    Node& node = *templates.Copy("Panel", tree.CurrentScene());
    auto& panel = *node.Find<BoosterPanelSimplePositionAnimation>();
    // The info asks this panel whether it has slid in, so it must be connected before the first
    // question.
    info.SetupParent(panel);
    EXPECT_EQ(get("BoosterClearSingle"), Disabled) << "the panel hasn't slid in";
    panel.SetInstantIn();
    EXPECT_EQ(get("BoosterClearSingle"), Active);
    EXPECT_EQ(get("BoosterClearSingle", "BoosterClearSingle"), Selected);
    // Being locked at level 11 outweighs being selected.
    EXPECT_EQ(get("BoosterClearHorizontal", "BoosterClearHorizontal"), Locked);
    auto& boosters = *facade->GetSystem<IBoosterSystem>();
    // Another booster now has the board to itself, which disables this one.
    boosters.SetExclusiveBooster("BoosterShuffle");
    EXPECT_EQ(get("BoosterClearSingle"), Disabled);
    boosters.SetExclusiveBooster("");
    info.isBoosterFlowRunning = true;
    EXPECT_EQ(get("BoosterClearSingle"), Disabled);
    info.isBoosterFlowRunning = false;
    facade->BoardInput().DisableInput();
    EXPECT_FALSE(info.CanPerformAction("BoosterClearSingle"));
}

// The hammer can be used from level 11 on, so winning level 10 grants three of them. The cases
// share one inventory and run in order: the 3 after level 11 is what level 10 gave, not a second
// present.
TEST(UnlockedBoosters, AreAPresentOfTheLevelBefore) {
    GivenBoosters owned;
    ILevelSessionEvents events;
    ProgressionInMemory progression;
    // Nothing calls this object directly. It reacts to the final result, so it must exist before
    // the first one is raised.
    const BoostersUnlockedRewarded rewarded(events, owned.system.boosters, owned.inventory,
                                            owned.document, progression);
    const LevelSessionIdContainer ids;
    const struct {
        int number;
        bool won, isPassed;  // isPassed: another device's win was merged during the level
        int hammers;
    } cases[] = {{9, true, false, 0},
                 {10, false, false, 0},
                 {10, true, true, 0},
                 {10, true, false, 3},
                 {11, true, false, 3}};
    for (const auto& [number, won, isPassed, hammers] : cases) {
        // Progress one below the level means that it's still to be won. With progress at the level
        // itself, the win counts as known already and grants nothing.
        progression.SetProgress(isPassed ? number : number - 1);
        LevelSessionData session(ids);
        session.AddCustomData<ILevelInfo>(std::make_shared<GivenLevel>("Main", number));
        session.SetCompletedStatus(won);
        events.FinalResult.Raise(session);
        EXPECT_EQ(owned.inventory.GetAmount("BoosterClearSingle"), hammers) << number;
    }
    EXPECT_EQ(owned.state.Get()->commonPresents.size(), 1u) << "two devices grant them only once";
}
