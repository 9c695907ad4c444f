#include "ShownBoard.h"
#include "board/physics/PhysicsSystem.h"
#include "board/play/PuzzleHand.h"
#include "board/puzzles/PhysicsPuzzleSystem.h"
#include "board/puzzles/PullThePinPhysicsPuzzle.h"
#include "board/puzzles/RotatingPhysicsPuzzle.h"
#include "board/view/board/VisualBoardRevealSystem.h"
#include "board/view/physics/ShownWater.h"
#include "board/view/physics/SlimeMaterial.h"
#include "board/view/physics/VisualPhysicsPuzzle.h"
#include "board/view/physics/VisualWaterFixtures.h"
#include "engine/input/input.h"

namespace {
struct ShownWaterBoard : ShownBoard {
    ShownWaterBoard() { goals = {{"n", 99}}; }

    // Drags the pointer from cell to cell, then releases it.
    void Drag(std::initializer_list<Coord> way) {
        bool isPressed = false;
        for (const Coord at : way) {
            input.MovePointer(shown->CoordToScreenPoint(at));
            if (!isPressed) input.PressButton(PointerButton::Left, true);
            input.NextFrame();
            if (!std::exchange(isPressed, true)) shown->Press();
            Frames(1);
            input.NextFrame();
            Frames(1);
        }
        input.PressButton(PointerButton::Left, false);
        input.NextFrame();
        Frames(2);
    }
};
}  // namespace

TEST_F(ShownWaterBoard, SwapsNextToADrumDontTurnIt) {
    Show("cccR\ncccB\n1ccG\n\n1 = drum\nc = (drum)\n", "VisualPuzzleTouch: {}");
    SetCamera();
    Frames(30);
    const auto& drum = dynamic_cast<const RotatingPhysicsPuzzle&>(
        *Rules().GetSystem<PhysicsPuzzleSystem>()->TryFindPuzzle({1, 1}));
    Drag({{1, 2}, {0, 1}});
    EXPECT_NEAR(drum.Angle(), 63, 0.1f);
    Drag({{3, 1}, {2, 1}, {1, 2}, {0, 1}});
    EXPECT_NEAR(drum.Angle(), 63, 0.1f);
}

TEST_F(ShownWaterBoard, PinsAreThickEnoughForAFinger) {
    Show("ccc\nccc\n1cc\n\n1 = pins\nc = (pins)\n", "VisualPuzzleTouch: {}");
    SetCamera();
    Frames(30);
    const auto& pins = dynamic_cast<const PullThePinPhysicsPuzzle&>(
                           *Rules().GetSystem<PhysicsPuzzleSystem>()->TryFindPuzzle({1, 1}))
                           .Pins();
    Drag({{1, 2}});  // above both pins
    Drag({{0, 1}, {0, 2}});
    EXPECT_FALSE(pins[0].IsPulled());
    Drag({{0, 1}});  // right below the long one
    EXPECT_TRUE(pins[0].IsPulled());
    EXPECT_FALSE(pins[1].IsPulled());
}

TEST_F(ShownWaterBoard, TheShortestTapPullsAPin) {
    for (const bool isOverInOneFrame : {true, false}) {
        Show("ccc\nccc\n1cc\n\n1 = pins\nc = (pins)\n", "VisualPuzzleTouch: {}");
        SetCamera();
        Frames(30);
        input.MovePointer(shown->CoordToScreenPoint({0, 1}));
        for (const bool isDown : {true, false}) {
            input.PressButton(PointerButton::Left, isDown);
            if (isDown && isOverInOneFrame) continue;
            input.NextFrame();
            if (isDown || isOverInOneFrame) shown->Press();
            FrameWithoutTick();
        }
        input.NextFrame();
        FrameWithoutTick();
        Frames(3);
        const auto& puzzle = dynamic_cast<const PullThePinPhysicsPuzzle&>(
            *Rules().GetSystem<PhysicsPuzzleSystem>()->TryFindPuzzle({1, 1}));
        EXPECT_TRUE(puzzle.Pins()[0].IsPulled()) << isOverInOneFrame;
    }
}

TEST_F(ShownWaterBoard, TapsWaitUntilTheBoardIsUnveiledOrTheRevealIsCutShort) {
    Show("t.\n..\n\nt = tap\n",
         "VisualWaterSystem: {}, VisualBoardRevealSystem: { mainLayerSpreadSpeed: 1 }");
    const auto& physics = *Rules().GetSystem<PhysicsSystem>();
    auto& reveal = System<VisualBoardRevealSystem>();
    for (const int frames : {1, 500}) {
        reveal.HidePieces();
        Fiber fiber(reveal.Reveal({}), FiberBucket::Manual);
        fiber.Step();
        EXPECT_TRUE(physics.PauseSpawning());
        for (int i = 0; i < frames; ++i) {
            Frames(1);
            fiber.Step();
        }
        fiber.Terminate();
        EXPECT_FALSE(physics.PauseSpawning());
    }
}

TEST_F(ShownWaterBoard, PipeIsActiveBrieflyAtTheStart) {
    looks["GameBoard/Pieces/pipe"] =
        R"({ world: true, VisualPiece: {}, VisualWaterPipe: { skelda: "." }, WaterPipeSkelda: {} })";
    Show("p\n.\n\np = pipe\n", "VisualWaterSystem: {}");
    const auto& pipe = *Look({0, 1}).Find<WaterPipeSkelda>();
    Frames(2);
    EXPECT_TRUE(pipe.IsActive());
    Frames(60);
    EXPECT_FALSE(pipe.IsActive());
}

TEST_F(ShownWaterBoard, ActivePipesStartWithTheirIdleAnimation) {
    looks["Figures/f"] = "{ animations: { idle: { length: 1 }, other: { length: 2 } } }";
    Show("R", "VisualWaterSystem: {}",
         "WaterPipeSkelda: { skelda: \"Look\", isActive: true }, "
         "children: { Look: { Figure: { figure: \"f\", plays: \"other\" } } }");
    Frames(1);
    EXPECT_EQ(Look({0, 0}).FindBelow<Figure>()->Current(0)->Length(), 1);
}

TEST_F(ShownWaterBoard, RemovedDropsDryUp) {
    Show("w\n.\n\nw = water\n", "VisualWaterSystem: {}");
    Frames(1);
    ShownWater water;
    auto& rules = *Rules().GetSystem<PhysicsSystem>()->WaterSimulation();
    water.Tick(rules);
    const std::size_t count = water.Drops().size();
    const float size = water.Drops().front().size;
    while (!rules.Drops().empty()) {
        water.StartShrinking(rules.Drops().back()->number);
        rules.DeSpawnWater(*rules.Drops().back());
    }
    for (const bool isThere : {true, false}) {
        for (int frame = 0; frame < 6; ++frame) {
            water.Tick(rules);
            water.Frame(1);
        }
        EXPECT_EQ(water.Drops().size(), isThere ? count : 0);
        if (isThere) EXPECT_LT(water.Drops().front().size, size);
    }
}

TEST_F(ShownWaterBoard, TremblingDropsAreDrawnAtRest) {
    Show("w\n.\n\nw = water\n", "VisualWaterSystem: {}");
    ShownWater water;
    const auto& rules = *Rules().GetSystem<PhysicsSystem>()->WaterSimulation();
    const auto look = [&] {
        Frames(1);
        water.Tick(rules);
        water.Frame(1);
        std::vector<Vector2> places;
        for (const ShownDrop& drop : water.Drops()) places.push_back(drop.position);
        return places;
    };
    for (int i = 0; i < 400; ++i) look();
    auto before = look();
    EXPECT_EQ(before.size(), 20u);
    int changes = 0;
    for (int i = 0; i < 50; ++i) {
        const auto now = look();
        changes += now != before;
        before = now;
    }
    EXPECT_LT(changes, 5);
}

TEST_F(ShownWaterBoard, RestingWaterIsDrawnLevelAndWhole) {
    const auto rest = [&](std::string picture, float turn = 0) {
        Show(picture + "\nw = water\nb = bolt*9\nd = drum\nc = (drum)\n", "VisualWaterSystem: {}");
        ShownWater water;
        const auto& physics = *Rules().GetSystem<PhysicsSystem>();
        const auto frames = [&](int count) {
            for (; count > 0; --count) {
                Frames(1);
                water.Tick(*physics.WaterSimulation());
                water.LevelPools(physics.World());
            }
        };
        frames(600);
        if (turn == 0) return water.Drops();
        Fiber hand(*PuzzleHand::Turn(Rules(), {1, 1}, turn), FiberBucket::Manual);
        while (hand.Step()) frames(1);
        frames(300);
        return water.Drops();
    };
    const auto unevenness = [](const std::vector<ShownDrop>& drops, float left, float right) {
        float lowest = 99, highest = 0;
        for (float x = left + 0.06f; x < right; x += 0.125f) {
            float top = 0;
            for (const ShownDrop& drop : drops)
                if (std::abs(drop.now.x - x) < drop.size / 2)
                    top = std::max(top, drop.now.y + drop.lift);
            lowest = std::min(lowest, top);
            highest = std::max(highest, top);
        }
        return highest - lowest;
    };
    EXPECT_LT(unevenness(rest("ww.\n...\n...\n"), -0.5f, 2.5f), 0.05f);
    EXPECT_LT(unevenness(rest("ccc\nccc\ndcc\n", 70), 0.1f, 1.9f), 0.05f);
    // Water that is jammed stays higher on the left. On the right, the surface must still be level.
    EXPECT_LT(unevenness(rest("wb.\nwb.\nwb.\nwb.\nwb.\nw..\n"), 1.5f, 2.5f), 0.3f);

    std::array<bool, 12> isWet{};  // each quarter of a cell in the middle column, from below
    for (const ShownDrop& drop : rest("RwB\nBwR\nwww\n"))
        for (int i = 0; i < 12; ++i) {
            const float y = (float(i) + 0.5f) / 4 - 0.5f;
            isWet[std::size_t(i)] |= std::abs(drop.now.x - 1) < 0.5f &&
                                     y > drop.now.y + std::min(drop.lift, 0.0f) - drop.size &&
                                     y < drop.now.y + drop.lift + drop.size;
        }
    EXPECT_EQ(std::ranges::count(isWet, true), 12);
}

TEST(SlimeMaterial, BlendsToAndFro) {
    SlimeMaterial slime;
    const auto material = std::make_shared<Material>("Slime");
    slime.Init(material);
    const auto after = [&](float seconds) {
        for (float time = 0; time < seconds - 0.01f; time += 0.1f) slime.Tick(0.1f);
        return material->Get("_NoiseLerpFactor").x;
    };
    EXPECT_NEAR(after(1), 0.5f, 0.01f);
    EXPECT_NEAR(after(1), 1, 0.01f);
    EXPECT_NEAR(after(1), 0.5f, 0.06f);
}
