#include "ShownBoard.h"
#include "board/magic/MagicSystem.h"
#include "board/view/board/AddCopyOfTemplate.h"
#include "board/view/board/BoardEffect.h"
#include "board/view/power/MagicRay.h"

#include <algorithm>

// The effects stay for a long time, so that the tests can count them.
struct ShownMagic : ShownBoard {
    ShownMagic() {
        goals = {{"n", 100}};
        for (const char* const effect : {"Hit", "Swap", "Blast", "Wave"})
            looks[effect] = "{ world: true, BoardEffect: { duration: 1000 } }";
        looks["GameBoard/Pieces/m"] =
            "{ world: true, VisualPiece: {}, VisualMagic: { rayHitEffect: \"Hit\", "
            "swapPieceEffect: \"Swap\", blastEffect: \"Blast\" } }";
    }

    std::size_t Count(std::string_view effect) {
        return std::size_t(std::ranges::count_if(
            shown->Owner().Children(), [&](const Node* node) { return node->name == effect; }));
    }
};

TEST_F(ShownMagic, SendsOneRayToEachTarget) {
    const struct {
        const char* picture;
        Coord from, to;
        std::size_t hits, swaps;
    } cases[] = {{"RGRmRGB\n", {3, 0}, {3, 0}, 3, 0},   // hits the most common colour
                 {"RGRmGRB\n", {3, 0}, {4, 0}, 2, 0},   // hits its partner's colour
                 {"RGRmhRB\n", {3, 0}, {4, 0}, 3, 3}};  // turns its targets into rockets
    for (const auto& [picture, from, to, hits, swaps] : cases) {
        Show(picture,
             "VisualMagicRaySystem: { rayRenderer: \"Rays\", "
             "distanceAnimation: { keys: [{ value: 1 }] }, "
             "lengthAnimation: { keys: [{ value: 1 }] } }, "
             "children: { Rays: { MagicRayMesh: {} } }");
        Frames(5);
        Play(from, to);
        const auto& rays = *shown->Owner().FindBelow<MagicRayMesh>();
        std::size_t most = 0;
        for (int frame = 0; frame < 150; ++frame) {
            Frames(1);
            most = std::max(most, rays.CountQuads());
        }
        EXPECT_GT(most, 0u) << picture;
        EXPECT_EQ(rays.CountQuads(), 0u) << picture;
        EXPECT_EQ(Count("Hit"), hits) << picture;
        EXPECT_EQ(Count("Swap"), swaps) << picture;
        EXPECT_EQ(Count("Blast"), 1u) << picture;
    }
}

TEST_F(ShownMagic, CanBeShownWithoutAPiece) {
    Show("RGRB\n", "");
    const Ref<VisualPiece> look = shown->CreateVisualPieceInstance("m", shown->Owner());
    Frames(3);
    EXPECT_TRUE(look && look->Running()) << "none of its components failed";
}

TEST_F(ShownMagic, TwoMagicsDarkenTheBoardUntilTheirFirstBlastOrTheEnd) {
    for (const bool isDouble : {false, true}) {
        Show("RGmmRG\nGRBBGR\n",
             "VisualMagicToMagic: { blastEffect: \"Wave\" }, "
             "VisualBoardDarkening: { darknessSprite: \"Dark\", fadeDuration: 0.02 }, "
             "children: { Dark: { Sprite: {} } }");
        Rules().GetSystem<MagicSystem>()->doubleMagicEnabled = isDouble;
        Frames(5);
        Play({2, 1}, {3, 1});
        Frames(5);
        Node& darkness = *shown->Owner().FindNode("Dark");
        EXPECT_TRUE(darkness.Active());
        while (Count("Wave") == 0) Frames(1);
        Frames(5);
        EXPECT_EQ(darkness.Active(), !isDouble);
        Frames(100);
        EXPECT_FALSE(darkness.Active());
        EXPECT_EQ(Count("Wave"), isDouble ? 2u : 1u);
    }
}

TEST_F(ShownMagic, NearbySimultaneousBlastsShareAFlash) {
    looks["Bang"] =
        "{ world: true, BoardEffect: { duration: 1000 }, "
        "children: { Flash: { ShownApart: { distance: 3 } } } }";
    looks["Glare"] =
        "{ world: true, BoardEffect: { duration: 1000 }, "
        "children: { Flash: { ShownApart: { distance: 3, seconds: 0.35 } } } }";
    Show("RGBRGBRGB\n", "");
    const auto flashes = [&](std::initializer_list<float> places, const char* look = "Bang") {
        std::string shown;
        std::vector<BoardEffect*> spawned;
        for (const float x : places)
            spawned.push_back(SpawnEffectInstance(*this->shown, look, {x, 0, 0}));
        Frames(1);
        for (const BoardEffect* const one : spawned)
            shown += one->Owner().FindNode("Flash")->Active() ? '*' : '-';
        return shown;
    };
    EXPECT_EQ(flashes({0, 2, 4, 5, 8}), "*-*-*") << "hidden flashes don't hide others";
    Frames(10);
    EXPECT_EQ(flashes({1, 2}), "*-") << "earlier flashes don't hide others";

    EXPECT_EQ(flashes({0}, "Glare"), "*");
    Frames(10);
    EXPECT_EQ(flashes({1, 4}, "Glare"), "-*")
        << "earlier flashes that last longer still hide others";
}

TEST(MagicRayMesh, LongRaysAreMadeOfMoreQuads) {
    const struct {
        float length, quadDist;
        std::size_t quads;
    } cases[] = {{0, 0.5f, 0}, {1, 0.5f, 5}, {4, 0.5f, 8}, {9, 0, 34}};
    for (const auto& [length, quadDist, quads] : cases) {
        MagicRayMesh mesh;
        mesh.AddRay({.quadDist = quadDist}, {.start = {1, 1}, .end = {1, 1 + length}}, {});
        EXPECT_EQ(mesh.CountQuads(), quads) << length;
    }
}

TEST_F(ShownMagic, RayTriggersHapticFeedbackAtItsTarget) {
    struct Pulses final : IHapticFeedback {
        void StartHapticFeedback(HapticFeedbackType) override { ++count; }
        void BlockFeedbackForSeconds(float) override {}
        bool IsDeviceSupported() const override { return true; }
        int count = 0;
    } pulses;
    looks["Ray"] =
        "{ world: true, MagicRay: { distanceAnimation: { keys: [{}, { time: 1, value: 1 }] }, "
        "lengthAnimation: { keys: [{ value: 1 }] }, animationDuration: 0.2 } }";
    Show("RG\n", "");
    auto& ray = *AddCopyOfTemplate<MagicRay>("Ray", shown->Owner());
    Fiber fiber(ray.Animate(Look({1, 0}), 0.1f, &pulses), FiberBucket::Manual);
    std::string drawn;
    for (int frame = 0; frame < 20; ++frame) {
        fiber.Step();
        Frames(1);
        if (frame % 4 == 0) drawn += ray.CountQuads() > 0 ? '*' : '-';
    }
    EXPECT_EQ(drawn, "--***");
    EXPECT_EQ(pulses.count, 1);
}
