/*
 * Plays power pieces on small boards and checks what the player sees and feels: rocket heads, the
 * blast of a carried bomb, the take-off of a seeker, haptic feedback and the opening of a
 * container. The fixture supplies looks by piece name, and a test may replace one before it calls
 * Show, which builds the board from them. After that the order is the same: some frames to start,
 * Play for the move, then a chosen number of frames up to the moment that is checked.
 */
#include "engine/motion/figure.h"

// Must come after the includes above, see ShownBoard.h.
#include "ShownBoard.h"
#include "board/view/board/GameboardHapticFeedback.h"
#include "board/view/power/VisualRocket.h"
#include "foundation/records/type_name.h"

// The effects stay for a long time, so that the tests can see where they are.
struct ShownPowerPieces : ShownBoard {
    ShownPowerPieces() {
        goals = {{"n", 100}};
        const std::string blast = "{ world: true, BoardEffect: { duration: 1000 } }";
        looks["Impact"] = looks["Blast"] = blast;
        looks["Head"] = "{ world: true, FlyingRocketHeadEffect: {} }";
        looks["GameBoard/Pieces/h"] =
            "{ world: true, VisualPiece: {}, VisualRocket: { head: \"Head\" } }";
        looks["GameBoard/Pieces/b"] =
            "{ world: true, VisualPiece: {}, VisualBomb: { endEffect: \"Blast\" } }";
        looks["GameBoard/Pieces/s"] =
            "{ world: true, VisualPiece: {}, VisualPropellerMovement: {}, "
            "VisualSeeker: { impactEffect: \"Impact\" } }";
    }

    // Searches the board anew at each call, so a list taken before Frames says nothing about the
    // effects that exist after it.
    template <class T> std::vector<T*> Effects() { return shown->Owner().FindAllBelow<T>(); }
};

TEST_F(ShownPowerPieces, EachRocketHeadIsSeenOnceWhereItHits) {
    const struct {
        const char* picture;
        // Where both are equal, the piece is set off in its own cell. The second case moves one h
        // onto the other, and the pair sends out four heads from the target cell instead of two.
        Coord from, to;
        std::size_t heads;
    } cases[] = {{"RGBhYPG\n", {3, 0}, {3, 0}, 2}, {"RGBhhPG\n", {3, 0}, {4, 0}, 4}};
    for (const auto& [picture, from, to, heads] : cases) {
        Show(picture, "VisualRocketToRocket: { head: \"Head\" }");
        Frames(5);
        Play(from, to);
        Frames(8);
        ASSERT_EQ(Effects<FlyingRocketHeadEffect>().size(), heads) << picture;
        float furthest = 0;
        for (const auto* const head : Effects<FlyingRocketHeadEffect>())
            furthest = std::max(furthest, std::abs(head->Owner().position.x - float(to.x)));
        // A cell counts as hit once its main piece is gone.
        const auto isHit = [&](int x) {
            return !Rules().Pieces().GetMainPieceAt({x, 0}, CellsFilter::AllCells);
        };
        // The pieces to the right must vanish just as a head reaches them, within half a cell.
        // With to.x = 3 and the furthest head 2.2 away, the limit is 2.7: columns 4 and 5 must be
        // empty and column 6 still filled.
        for (int x = to.x + 1; x < 7; ++x)
            EXPECT_EQ(isHit(x), float(x - to.x) < furthest + 0.5f) << picture << x;
        Frames(150);
        EXPECT_TRUE(Effects<FlyingRocketHeadEffect>().empty()) << picture;
    }
}

TEST_F(ShownPowerPieces, ACarriedBombIsSeenGoingOffWhereTheSeekerLands) {
    Show("RGBYPGR\nGBYPRBG\nBYsbGYB\nYPRGBPY\nPRGBYRP\n", "VisualSeekerToAny: {}");
    Frames(5);
    Play({2, 2}, {3, 2});
    // Long enough for the seeker to fly and land. The impact and the blast can both still be found
    // afterwards because their looks last for 1000.
    Frames(300);
    const auto effects = Effects<BoardEffect>();
    ASSERT_EQ(effects.size(), 2u) << "One impact and one blast";
    // The order in which the two are found does not matter, as they are only compared with each
    // other.
    const Vector3 first = effects[0]->Owner().position, second = effects[1]->Owner().position;
    EXPECT_NEAR(first.x, second.x, 0.01f);
    EXPECT_NEAR(first.y, second.y, 0.01f);
}

// The animations are recognized by their lengths.
TEST_F(ShownPowerPieces, SeekerTakeoffDependsOnTheSwappedPiece) {
    looks["Figures/bird"] =
        "{ parts: [{ name: \"body\" }], animations: { rise: { length: 0.1 }, "
        "catch: { length: 0.2 }, pull: { length: 0.3 }, fly: { length: 0.4 } } }";
    looks["GameBoard/Pieces/s"] =
        "{ world: true, VisualPiece: {}, VisualSeeker: {}, VisualPropellerMovement: { "
        "skelda: \"Bird\", "
        "mainFlyAnimations: { flyTransitionAnimationAlternative: \"rise\", "
        "flyAnimation: \"fly\" }, flyWithLoadAnimations: [{ payloadPieceId: \"b\", "
        "flyTransitionAnimation: \"catch\", flyTransitionAnimationAlternative: \"pull\", "
        "flyAnimation: \"fly\" }] }, children: { Bird: { Figure: { figure: \"bird\" } } } }";
    // Alone, the seeker uses the main animations and rises (0.1). With the bomb b as its load, the
    // direction of the swap decides: the bomb moved onto the seeker gives catch (0.2), the seeker
    // moved onto the bomb gives pull (0.3).
    const struct {
        Coord from, to;
        float takeOff;
    } cases[] = {{{2, 2}, {2, 2}, 0.1f}, {{3, 2}, {2, 2}, 0.2f}, {{2, 2}, {3, 2}, 0.3f}};
    for (const auto& [from, to, takeOff] : cases) {
        Show("RGBYPGR\nGBYPRBG\nBYsbGYB\nYPRGBPY\nPRGBYRP\n", "VisualSeekerToAny: {}");
        // Found before the move, since the same figure must show both the take-off and the flight.
        const Figure& bird = *shown->Owner().FindBelow<Figure>();
        Frames(5);
        Play(from, to);
        Frames(4);
        EXPECT_EQ(bird.Current(0)->Length(), takeOff);
        // By now even the longest take-off, 0.3, must have given way to fly, whose length is 0.4.
        Frames(18);
        EXPECT_EQ(bird.Current(0)->Length(), 0.4f);
    }
}

TEST_F(ShownPowerPieces, TriggerHapticFeedback) {
    struct Recorder final : IHapticFeedback {
        void StartHapticFeedback(HapticFeedbackType type) override {
            // Keeps the first letter of the type's name, so that a series of calls can be compared
            // as one string, in the order in which they were felt.
            felt += NameOfChoice(type)[0];
        }
        void BlockFeedbackForSeconds(float) override {}
        bool IsDeviceSupported() const override { return true; }
        std::string felt;
    };
    const struct {
        const char *picture, *felt;
    } cases[] = {{"RGBhYPG\n", "LLLLLL"},  // three times for each head, however far it flies
                 {"RGBbYPG\n", "M"},
                 {"RGBsYPG\n", "LM"}};
    for (const auto& [picture, felt] : cases) {
        Recorder recorder;
        Show(picture, "GameboardHapticFeedback: {}");
        // Show has just built a new board with its own system, so each pass has to hand over its
        // recorder again, before the first frame.
        System<GameboardHapticFeedback>().Inject(recorder);
        Frames(5);
        Play({3, 0}, {3, 0});
        Frames(150);
        EXPECT_EQ(recorder.felt, felt) << picture;
    }
}

TEST_F(ShownPowerPieces, AContainerOpensWithItsLastHit) {
    looks["Figures/box"] =
        "{ parts: [{ name: \"lid\" }], animations: { \"1HP_to_0HP\": { length: 0.1 } } }";
    looks["GameBoard/Pieces/chest"] =
        "{ world: true, VisualPiece: {}, VisualPowerPieceContainer: { skeletonAnimation: "
        "\"Box\", oneHPBoardEffect: \"Glow\" }, "
        "children: { Box: { Figure: { figure: \"box\" } }, Glow: { active: false } } }";
    // Replaces the look from the fixture, because here the rocket comes out of the chest and has
    // to show how it appears.
    looks["GameBoard/Pieces/h"] = "{ world: true, VisualPiece: {}, VisualSpawnDrop: {} }";
    Show("RGBb1PG\n\n1 = chest PowerPieceContainerState{\"ppts\":210}",
         "VisualMovementSettings: { spawnDropCurve: { keys: [{}, { time: 1, value: 1 }] } }");
    // Both are taken before the hit, because the same cell will hold the rocket once the chest is
    // gone.
    const Ref<Node> glow = Look({4, 0}).FindNode("Glow");
    const Ref<Figure> box = Look({4, 0}).FindBelow<Figure>();
    // The look has Glow inactive, so it is the container that has switched it on for its last hit.
    EXPECT_TRUE(glow->Active());
    EXPECT_FALSE(box->Current(0));
    // The bomb in the next cell gives the last hit some frames later. The loops wait for what is
    // seen, first the glow going out and then the box being removed, and not for a fixed number of
    // frames.
    Play({3, 0}, {3, 0});
    while (glow && glow->Active()) Frames(1);
    ASSERT_TRUE(box) << "it must open before it is removed";
    EXPECT_TRUE(box->Current(0));
    while (box) Frames(1);
    const Node& rocket = Look({4, 0});
    EXPECT_LT(rocket.scale.x, 0.5f) << "it grows";
    EXPECT_LT(rocket.position.z, Look({0, 0}).position.z - 2) << "in front of the others";
    // Time for the rocket to reach its full size and drop back to the depth of the other pieces.
    Frames(30);
    EXPECT_EQ(rocket.scale.x, 1);
    EXPECT_EQ(rocket.position.z, Look({0, 0}).position.z);
}
