/*
 * Fires boosters on a shown board and compares what is seen with what the rules do: the effect
 * must be near each cell as it is hit, face the side with more room and be gone at the end. The
 * fixture writes the looks and shows the board; the tests then start a booster by its id, or
 * through a fiber that waits for a tap. Effects unfold over frames, so Frames moves the board on
 * between the steps.
 */
#include "engine/motion/figure.h"

// Must come after the includes above, see ShownBoard.h.
#include "ShownBoard.h"
#include "board/attacks/IAttackSystem.h"
#include "board/boosters/IBoosterSystem.h"
#include "board/boosters/IBoosterUtility.h"
#include "board/view/power/VisualBoosters.h"
#include "engine/input/input.h"

namespace {
// Boosters like those of the game, but without figures.
struct ShownBoosters : ShownBoard {
    ShownBoosters() {
        goals = {{"n", 99}};
        for (const char* const name : {"Row", "Column", "Single"})
            looks[std::string("Booster") + name] =
                "{ world: true, VisualBoosterHit" + std::string(name) +
                ": { skeleton: \"Figure\", particles: \"Particles\"" +
                (name == std::string("Row")
                     ? ", animationCurve: { keys: [{}, { time: 1, value: 1 }] }"
                     : "") +
                " }, children: { Figure: { Figure: {} }, Particles: {} } }";
        looks["Faulty"] = "{ Nonsense: {} }";
        // Missing is given no look here and Faulty holds only Nonsense, so the tests also run with
        // two names in the list that lead to no usable booster.
        Show("RGBRGBR\nGBRGBRG\nBRGBRGB\nRGBRGBR\nGBRGBRG\n",
             "VisualBoosterSystem: { visuals: [\"BoosterRow\", \"BoosterColumn\", "
             "\"BoosterSingle\", \"Missing\", \"Faulty\"] }");
        SetCamera();
        Frames(5);
    }

    void Use(const char* id, Coord at) {
        Rules().GetSystem<IBoosterSystem>()->TriggerBooster(id, at);
    }
};

struct Handler final : IBoosterResultHandler {
    void BoosterTriggered() override { ++triggered; }
    void BoosterCancelled() override { ++cancelled; }
    int triggered = 0, cancelled = 0;
};
}  // namespace

TEST_F(ShownBoosters, EffectsCoverTheCellsThatAreHit) {
    const struct {
        const char* id;
        // Added to the effect's position, this gives the place of the hit. With {2, 0}, the cell
        // at x = 3 must be hit while the effect is between x = 0.1 and 1.9.
        Vector2 edge;  // relative to the effect
        int cells;
    } cases[] = {{"BoosterClearHorizontal", {2, 0}, 7}, {"BoosterClearVertical", {0, 0}, 5}};
    for (const auto& [id, edge, cells] : cases) {
        Use(id, {3, 2});
        const Ref<IVisualBooster> effect = shown->Owner().FindBelow<IVisualBooster>();
        ASSERT_TRUE(effect) << id;
        int hits = 0;
        const Connection attacked =
            Rules().Attacking().CellAttacked.Connect([&](const CellAttackInfo& attack) {
                if (attack.hitType != HitType::Power) return;
                ++hits;
                const Vector3 at = effect->Owner().position;
                EXPECT_NEAR(at.x + edge.x, attack.at.x, 0.9f) << id;
                EXPECT_NEAR(at.y + edge.y, attack.at.y, 0.9f) << id;
            });
        Frames(400);
        EXPECT_EQ(hits, cells) << id;
        EXPECT_FALSE(effect) << "The effect must be gone";
    }
}

TEST_F(ShownBoosters, FaceTheSideWithMoreRoom) {
    for (const auto& [x, side] : {std::pair(0, 1.0f), {6, -1.0f}}) {
        // Columns 0 to 6 now lie from -3 to 3, so column 0 has its room on the right and column 6
        // on the left.
        shown->Owner().position = {-3, 0, 0};
        Use("BoosterClearSingle", {x, 2});
        EXPECT_EQ(shown->Owner()
                      .FindBelow<VisualBoosterHitSingle>()
                      ->Owner()
                      .FindBelow<Figure>()
                      ->Owner()
                      .scale.x,
                  side);
        // The old effect must be gone before the next pass, or FindBelow could return it instead
        // of the new one.
        Frames(200);
    }
}

TEST_F(ShownBoosters, TakeOnlyTapsOnTheBoard) {
    IBoosterUtility& utility = *facade->BoosterUtility();
    for (const bool isOnBoard : {true, false}) {
        Handler handler;
        Fiber aiming(utility.TryPlaceAndRunBooster("BoosterClearSingle", handler));
        Frames(10);
        EXPECT_TRUE(facade->AwaitsPlayer());
        // The pointer is over the same cell in both passes. What makes the click a tap on the
        // board is the Press call below; without it the booster is cancelled.
        input.MovePointer(shown->CoordToScreenPoint({2, 2}));
        for (const bool isDown : {true, false}) {
            input.PressButton(PointerButton::Left, isDown);
            input.NextFrame();
            if (isDown && isOnBoard) shown->Press();
            Frames(1);
        }
        input.NextFrame();
        Frames(2);
        EXPECT_EQ(handler.triggered, isOnBoard);
        EXPECT_EQ(handler.cancelled, !isOnBoard);
        Frames(200);
    }
}
