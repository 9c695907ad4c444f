/*
 * Hits pieces that give something off or collect something, and checks which animation they play
 * and how many effects they leave. SetLook gives each animation of a test figure its own length,
 * and Plays turns the length of the current one back into its name, so SetLook has to come before
 * Show and Plays. Hit strikes a cell and runs one frame; further frames then carry the piece
 * through its animations. The last test checks flight times without a board.
 */
#include "board/view/board/BoardEffect.h"

// Must come after the includes above, see ShownBoard.h.
#include "ShownBoard.h"
#include "board/attacks/IAttackSystem.h"
#include "board/sources/LauncherState.h"
#include "engine/draw/picture.h"
#include "foundation/files/file_system.h"

namespace {
// The animations are recognized by their lengths.
struct ShownSources : ShownBoard {
    ShownSources() {
        // No stone is on these boards, so that goal stays open and the level goes on when the
        // letterbox has all it needs.
        goals = {{"letterbox", 2}, {"stone", 9}};
        for (const char* const effect : {"Drop", "End"})
            looks[effect] = "{ world: true, BoardEffect: { duration: 1000 } }";
    }

    // The position in the list decides the length: the first animation gets 0.1, the second 0.2.
    // This works for up to nine names, since a tenth would get 0.10, the same as the first.
    void SetLook(const std::string& piece, const std::string& components,
                 std::vector<std::string> itsAnimations) {
        animations = std::move(itsAnimations);
        std::string figure = "{ parts: [{ name: \"a\" }], animations: { ";
        for (std::size_t i = 0; i < animations.size(); ++i)
            figure += "\"" + animations[i] + "\": { length: 0." + std::to_string(i + 1) + " }, ";
        looks["Figures/f"] = figure + "} }";
        looks["GameBoard/Pieces/" + piece] =
            "{ world: true, VisualPiece: {}, " + components +
            ", children: { Look: { Figure: { figure: \"f\" } } } }";
    }

    std::string Plays(Coord at) {
        const auto entry = Look(at).FindBelow<Figure>()->Current(0);
        // Adding 0.5 rounds to the nearest tenth, so that a length such as 0.3 is not cut down to
        // 2 by a float error. 0.2 gives 2, which is the second name; 0 means that nothing plays.
        const int length = entry ? int(entry->Length() * 10 + 0.5f) : 0;
        return length ? animations[std::size_t(length - 1)] : "";
    }

    void Hit(Coord at) {
        Rules().Attacking().CreateAttackScope().DirectHitCell(at, HitType::Power);
        Frames(1);
    }

    int Count(std::string_view effect) {
        int count = 0;
        // Effects are told apart by the name of their node, and each match adds 1.
        for (const auto* const one : shown->Owner().FindAllBelow<BoardEffect>())
            count += one->Owner().name == effect;
        return count;
    }

    std::vector<std::string> animations;
};
}  // namespace

TEST_F(ShownSources, APaintPotShowsItsHitsAndThrowsItsPaint) {
    SetLook("launcher",
            "VisualLauncher: { skeletonAnimation: \"Look\", flyingPiece: \"Drop\", flashEffect: "
            "\"End\", disabledAnimation: \"off\", healthTransitionAnimations: [{ health: 3, "
            "loopAnimation: \"full\", alternativeLoopAnimation: \"unknown\" }, { health: 2, "
            "transitionAnimation: \"to2\", loopAnimation: \"two\" }] }",
            {"full", "to2", "two", "reaction_0HP", "off"});
    Show("RGBG\nGRRB\n1GGR\n\n1 = launcher", "");
    const Coord at{0, 0};
    Frames(1);
    EXPECT_EQ(Plays(at), "full");
    Hit(at);
    EXPECT_EQ(Plays(at), "to2");
    // The transition to2 is over and the loop of the same entry has taken its place.
    Frames(12);
    EXPECT_EQ(Plays(at), "two");
    Hit(at);
    EXPECT_EQ(Plays(at), "two") << "there is no entry for one hit left";
    Hit(at);
    Frames(1);
    // This name is in the figure but not in the component's settings, so the component must know
    // it by itself.
    EXPECT_EQ(Plays(at), "reaction_0HP");
    Look(at).Find<VisualPiece>()->GetPiece().GetState<LauncherState>()->Disable();
    EXPECT_EQ(Plays(at), "reaction_0HP") << "changes are shown afterwards";
    Frames(35);
    EXPECT_EQ(Count("Drop"), 0);
    Frames(10);
    // The three drops appear between the two counts, well after the hit, and only then does the
    // disabled animation show.
    EXPECT_EQ(Count("Drop"), 3);
    EXPECT_EQ(Plays(at), "off");
}

TEST_F(ShownSources, OnlyTheRibbonBoxThatBreaksSendsItsDrops) {
    SetLook("dc",
            "VisualDropperContainer: { skeletonAnimation: \"Look\", destroyEffect: \"End\", "
            "spawnEffect: \"Drop\", transformCenter: \"Look\", destroyParticlesDelay: 1, "
            "spawnDropsDelay: 1 }",
            {"1HP_idle", "2HP_to_1HP", "1HP_to_0HP"});
    Show("RGBG\nGRRB\n1GG1\n\n1 = dc*1", "", "", "n");
    // A box that starts with one hit left first plays the step down to it, and idles a few frames
    // later.
    EXPECT_EQ(Plays({0, 0}), "2HP_to_1HP");
    Frames(12);
    EXPECT_EQ(Plays({3, 0}), "1HP_idle");
    Hit({0, 0});
    Frames(3);
    EXPECT_EQ(Plays({0, 0}), "1HP_to_0HP");
    EXPECT_EQ(Plays({3, 0}), "1HP_idle");
    Frames(30);
    EXPECT_EQ(Count("Drop"), 0);
    // The delay of 1 ends between these two checks, 34 and 64 frames after the hit.
    Frames(30);
    EXPECT_EQ(Count("Drop"), 3) << "the drops must still appear when the box is gone";
    // A second End would mean that the other box had broken as well.
    EXPECT_EQ(Count("End"), 1);
}

TEST_F(ShownSources, LetterboxClosesWhenItsGoalIsComplete) {
    SetLook("letterbox",
            "VisualEndlessCollector: { skelda: \"Look\", hitEffect: \"End\", "
            "idleActiveAnimationName: \"open\", closeAnimationName: \"close\", hitAnimationName: "
            "\"post\" }",
            {"open", "close", "post"});
    Show("RGBG\nGRRB\n1GGR\n\n1 = letterbox", "");
    const Coord at{0, 0};
    EXPECT_EQ(Plays(at), "open");
    Hit(at);
    EXPECT_EQ(Plays(at), "post");
    Hit(at);
    // The goal is 2, so this hit comes when the letterbox needs no more. It must stay closed, and
    // the three hits together leave just one End.
    Hit(at);
    EXPECT_EQ(Plays(at), "close");
    EXPECT_EQ(Count("End"), 1);
}

// The rules decide when these pieces are removed. The game's own animations must be over by then.
TEST_F(ShownSources, KettlesAndUrnsLeaveTheirSteam) {
    static const auto pictures = OpenPictures(CONTENT_FOLDER "/pictures");
    ASSERT_TRUE(pictures) << pictures.error();
    // Uses the long-lasting look, so that the steam can still be counted after 60 frames.
    looks["GameBoard/Effects/Steam"] = looks["End"];
    looks["SoundEffects/board/glass"] = "{}";
    const std::string kinds[] = {"kettle", "urn"};
    // Reads the real piece and figure of both kinds, for example GameBoard/Pieces/kettle and
    // Figures/kettle, before the first board is shown.
    for (const std::string& kind : kinds)
        for (const std::string& look : {"GameBoard/Pieces/" + kind, "Figures/" + kind})
            looks[look] =
                FileSystem::ReadAllText(SOURCE_FOLDER "/content/" + look + ".json").value();
    for (const std::string& kind : kinds) {
        goals = {{kind, 1}, {"stone", 9}};
        Show("RGBG\nGRRB\n1GGR\n\n1 = " + kind, "");
        Hit({0, 0});
        Frames(60);
        EXPECT_EQ(Count("Steam"), 1) << kind;
    }
}

TEST(GoalFlights, TimeDependsOnTheDistance) {
    ColorableAnimatingGoalPieceConfiguration flight;
    flight.moveDuration = 0.5f;
    flight.minDurationMultiplier = 0.5f;
    flight.maxDurationMultiplier = 2;
    // The distance divided by the base scales the duration of 0.5, within the limits 0.5 and 2:
    // distance 0 gives 0.25 and 9999 gives 1. A base of zero or less cannot be used for this, so
    // the duration stays at 0.5.
    for (const auto& [base, distance, seconds] :
         {std::array{100.f, 0.f, 0.25f}, {100, 9999, 1}, {0, 10, 0.5f}, {-1, 10, 0.5f}}) {
        flight.baseDistanceForDurationCalculation = base;
        EXPECT_FLOAT_EQ(flight.FlightTime(distance), seconds);
    }
}
