#include "minigames/nightmares/view/SkydiveSky.h"
#include "ui/views/WrittenScreen.h"

void RegisterNightmareViewClasses();

namespace {
struct Sky : WrittenScreen {
    Sky() { RegisterOnce({RegisterNightmareViewClasses}); }
};
}  // namespace

TEST_F(Sky, GroundArrivesWhenTimeIsUp) {
    auto* const ground = Show(R"({ place: { width: 1000, height: 600 }, children: {
                Ground: { place: { top: 0, width: 10, height: 10 }, SnofflesSkydiveNightmareBackground: {} } } })")
                             .FindBelow<SnofflesSkydiveNightmareBackground>();
    Frames(1);
    EXPECT_EQ(ground->Owner().GetRectangle().Size(), Vector2(1000, 1000));
    const float start = ground->Owner().position.y;
    ground->StartMoving(0);  // a level without a clock
    Frames(4);
    EXPECT_EQ(ground->Owner().position.y, start);
    ground->StartMoving(2);
    Frames(8);
    EXPECT_NEAR(ground->Owner().position.y - start, 200, 30);
    Frames(20);
    EXPECT_NEAR(ground->Owner().position.y - start, 400, 30);
}

TEST_F(Sky, CloudsRiseWithoutEndLargeOnesFaster) {
    auto* const clouds = Show(R"({ place: { width: 1000, height: 600 },
        SnofflesSkydiveNightmareCloudAnimation: { cloudSprites: [""], poolSize: 6, minSize: 100, maxSize: 200,
            sizeSpeedMultiplierFast: 2, sizeSpeedMultiplierSlow: 1, timeToSlowDown: 2 } })")
                             .Find<SnofflesSkydiveNightmareCloudAnimation>();
    Frames(1);
    int passed = 0;
    const Connection heard = clouds->CloudPassed.Connect([&passed] { ++passed; });
    for (int frame = 0; frame < 100; ++frame) {
        std::map<const Node*, float> before;
        for (Node* const cloud : clouds->Owner().Children()) before[cloud] = cloud->position.y;
        Frames(1);
        float smaller = 0;
        for (Node* const cloud : clouds->Owner().Children()) {
            const float size = cloud->GetRectangle().Size().x;
            EXPECT_GE(size, smaller) << "larger clouds are in front";
            smaller = size;
            if (const float way = cloud->position.y - before[cloud]; way > 0)
                EXPECT_NEAR(way, size * 2 * 0.125f, 0.1f);
        }
    }
    EXPECT_EQ(clouds->Owner().Children().size(), 6u);
    EXPECT_GT(passed, 6);

    clouds->SlowDown();
    Frames(8);
    EXPECT_FLOAT_EQ(clouds->SizeSpeedMultiplier(), 1.5f);
    Frames(20);
    EXPECT_FLOAT_EQ(clouds->SizeSpeedMultiplier(), 1);
}
