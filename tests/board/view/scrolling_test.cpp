/*
 * Checks what is visible on a board that is shifted upwards while its visible area keeps a fixed
 * lower edge. A small system registered by the fixture supplies the shift and the area, and a
 * static value lets a test move the board further while it is shown. Visibility is read from the
 * list that the board's camera collects, at points just above and below the edge.
 */
#include "board/view/power/VisualBoosters.h"
#include "engine/draw/cameras/visible_list.h"

// Must come after the includes above, see ShownBoard.h.
#include "ShownBoard.h"
#include "board/boosters/IBoosterSystem.h"

#include <algorithm>

namespace {
// A board that has scrolled up by half a cell, so that its bottom row is only half visible.
struct MovingBelt : VisualSystem, IVisualPositionOffsetSystem {
    void Initialize(GameBoard&, VisualBoard&) override {}
    Vector2 NormalPieceOffset() const override { return {0, 0.5f + further}; }
    Vector2 CameraLookupOffset() const override { return NormalPieceOffset(); }
    // The lower edge stays at y = 0.5 even when the pieces move further, and the other sides are
    // too far away to matter.
    std::optional<Rect> VisibleArea() const override { return Rect{-99, 0.5f, 198, 99}; }
    // Static, because the system is created from its name in the text given to Show. It keeps its
    // value between tests, so the fixture sets it back to 0.
    static inline float further = 0;
};

struct FlyingAway : BoardEffect {
    bool Flies() const override { return true; }
};

struct ScrollingBoard : ShownBoard {
    ScrollingBoard() {
        // The fixture is constructed for every test, but a static local is initialized only once,
        // so each name is registered a single time.
        static const bool registered = (RegisterComponent<MovingBelt>("MovingBelt"),
                                        RegisterComponent<FlyingAway>("FlyingAway"), true);
        static_cast<void>(registered);
        goals = {{"n", 99}};
        MovingBelt::further = 0;
    }

    // Tells whether something drawn by a direct child of the node is visible at the given place,
    // in cells of the board. That is why the looks below keep their Sprite in a child named
    // Picture.
    bool IsSeenAt(const Node& node, Vector2 cell) {
        VisibleList seen;
        seen.Collect(*shown->BoardCamera());
        const Vector3 place = shown->Owner().WorldMatrix()(Vector3(cell));
        return std::ranges::any_of(seen.FromFrontToBack(), [&](const auto* one) {
            return one->component->Owner().Parent() == &node && seen.Shows(*one, place);
        });
    }
};
}  // namespace

TEST_F(ScrollingBoard, ShowsOnlyFlyingPiecesBelowItsEdge) {
    const std::string picture = "children: { Picture: { Sprite: {} } }";
    Show("RGB\nGBR\nBRG\n", "MovingBelt: {}, VisualBoardSpawnMask: {}", picture);
    SetCamera();
    Frames(2);
    // Just above and just below the edge at 0.5. The piece from row 0 is shown at y = 0.5, so the
    // edge runs through its middle.
    constexpr Vector2 inside{1, 0.6f}, below{1, 0.4f};
    Node& piece = Look({1, 0});
    // The cut must stay at the same height when a piece is small or lies nearer to the camera.
    for (const auto& [depth, scale] : {std::pair(0.0f, 1.0f), {0, 0.3f}, {-0.5f, 1}}) {
        piece.position.z = depth;  // a swap brings it forward a little
        piece.scale = {scale, scale, 1};
        EXPECT_TRUE(IsSeenAt(piece, inside)) << depth << scale;
        EXPECT_FALSE(IsSeenAt(piece, below)) << depth << scale;
    }
    for (const std::string effect : {"BoardEffect", "FlyingAway"}) {
        looks[effect] = "{ world: true, " + effect + ": {}, " + picture + " }";
        const Node& burst = SpawnEffectInstance(*shown, effect, {1, 0.5f, 0})->Owner();
        EXPECT_TRUE(IsSeenAt(burst, inside)) << effect;
        // Both effects sit on the edge and differ only in Flies, which alone lets an effect be
        // seen below it.
        EXPECT_EQ(IsSeenAt(burst, below), effect == "FlyingAway");
    }
}

TEST_F(ScrollingBoard, BoostersScrollWithThePieces) {
    looks["Blow"] =
        "{ world: true, VisualBoosterHitSingle: { skeleton: \"Figure\", particles: \"Particles\" "
        "}, "
        "children: { Figure: { Figure: {} }, Particles: {} } }";
    Show("RGB\nGBR\nBRG\n", "MovingBelt: {}, VisualBoosterSystem: { visuals: [\"Blow\"] }");
    SetCamera();
    Frames(2);
    Rules().GetSystem<IBoosterSystem>()->TriggerBooster("BoosterClearSingle", {1, 1});
    for (const float further : {0.0f, 0.2f, 0.4f}) {
        MovingBelt::further = further;
        Frames(1);
        // Row 1 plus the shift of 0.5 gives 1.5, and the effect must follow each further step
        // within one frame: 1.5, 1.7, 1.9.
        EXPECT_NEAR(shown->Owner().FindBelow<IVisualBooster>()->Owner().position.y, 1.5f + further,
                    0.001f);
    }
}
