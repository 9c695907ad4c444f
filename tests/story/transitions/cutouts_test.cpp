#include "engine/draw/cameras/camera.h"
#include "engine/node/node_tree.h"
#include "engine/node/rectangle.h"
#include "story/transitions/CutoutCircleMask.h"
#include "story/transitions/ScreenSpacePatternTileRate.h"
#include "story/transitions/SpeakerIris.h"
#include "story/transitions/UICircle.h"

#include <gtest/gtest.h>

using namespace Transitions;

// ---------------------------------------------------------------- the mask
TEST(CutoutCircleMask, IsOpaqueAroundAHoleThatClosesTowardsThePivot) {
    const Rect area{-10, -20, 40, 60};
    const auto covered = [&](float holeSize) {
        float sum = 0;
        const auto parts = CutoutCircleMask::Parts(area, holeSize);
        for (std::size_t i = 1; i < parts.size(); ++i) sum += parts[i].width * parts[i].height;
        return sum;
    };
    EXPECT_EQ(CutoutCircleMask::Parts(area, 1)[0], area);
    EXPECT_EQ(covered(1), 0);
    EXPECT_EQ(CutoutCircleMask::Parts(area, 0.5f)[0], (Rect{-5, -10, 20, 30}));
    EXPECT_EQ(covered(0.5f), 40 * 60 - 20 * 30);
    EXPECT_EQ(covered(0), 40 * 60);
}

TEST(CutoutCircleMask, MakesAPictureAsLargeAsTheScreen) {
    EXPECT_EQ(CutoutCircleMask::TextureSide({400, 300}), 512);
    EXPECT_EQ(CutoutCircleMask::TextureSide({1080, 2340}), 2340);
    const Bitmap image = CutoutCircleMask::MakeTexture(8, 0.5f);
    EXPECT_EQ(image.At(4, 4), 0u);
    EXPECT_EQ(image.At(3, 4), 0u);
    EXPECT_EQ(image.At(2, 4), 0xFFFFFFFFu) << "exactly at the radius";
    EXPECT_EQ(image.At(0, 0), 0xFFFFFFFFu);
}

// ---------------------------------------------------------------- circles
TEST(UICircle, HasAsManySegmentsAsItIsFull) {
    UICircle circle;
    const auto segments = [&](int percent) {
        circle.fillPercent = percent;
        return circle.Corners(100, 0.5f).size() / 4;
    };
    EXPECT_EQ(segments(0), 0u);
    EXPECT_EQ(segments(50), 180u);
    EXPECT_EQ(segments(100), 361u);
    EXPECT_EQ(circle.Corners(100, 0.5f)[6], Vector2()) << "a disc reaches its middle";
    circle.fill = false;
    for (const auto& [thickness, inner] : {std::pair(10, 40.0f), {500, 0.0f}, {-3, 50.0f}}) {
        circle.thickness = thickness;
        EXPECT_NEAR(Length(circle.Corners(100, 0.5f)[6]), inner, 0.001f);
    }
    circle.segments = 0;
    EXPECT_EQ(segments(100), 0u);
}

// ---------------------------------------------------------------- tiles
TEST(ScreenSpacePatternTileRate, KeepsTilesAsLargeOnEveryScreen) {
    NodeTree tree;
    Node& node = tree.AddScene("Scene").AddChild("Paper");
    auto& image = node.Add<ShaderImage>();
    const auto shared = image.material = std::make_shared<Material>("PatternPaper");
    const auto rate = [&] { return image.material->Get("_TileRate"); };
    screenSize = {1080, 1920};
    node.SetActive(false);
    auto& tiles = node.Add<ScreenSpacePatternTileRate>();
    tiles.target = image;
    node.SetActive(true);
    EXPECT_EQ(rate(), ShaderValue(4.21875f, 7.5f));
    EXPECT_EQ(shared->Get("_TileRate"), ShaderValue()) << "others share the material";
    screenSize = {2048, 1536};
    tree.Update();
    EXPECT_EQ(rate(), ShaderValue(8, 6));
    tiles.SetEnabled(false);
    EXPECT_EQ(image.material, shared);
    tiles.SetEnabled(true);
    EXPECT_NE(image.material, shared);
    screenSize = {1080, 1920};
}

// ---------------------------------------------------------------- the iris
TEST(SpeakerIris, ReachesBeyondAllCornersWhereverItsFocusIs) {
    NodeTree tree;
    Node& screen = tree.AddScene("Scene").AddChild("Screen");
    screen.AddRectangle().Write({.anchorHigh = {0, 0}, .difference = {300, 400}});
    Node& node = screen.AddChild("Iris");
    node.GetRectangle().Write({.anchorLow = {0.5f, 0.5f}, .anchorHigh = {0.5f, 0.5f}});
    auto& iris = node.Add<SpeakerIris>();
    for (const Vector2 focus : {Vector2(0.5f, 0.5f), Vector2(0.2f, 0.9f)}) {
        iris.SetFocus(focus);
        tree.EndOfFrame();
        const Rect area = node.GetRectangle().AreaInParent();
        EXPECT_NEAR(area.Middle().x, 300 * focus.x, 0.01f);
        EXPECT_NEAR(area.Middle().y, 400 * focus.y, 0.01f);
        for (const Vector2 corner :
             {Vector2(), Vector2(300, 0), Vector2(0, 400), Vector2(300, 400)})
            EXPECT_LT(Length(corner - area.Middle()), 0.95f * area.width / 2);
    }
}
