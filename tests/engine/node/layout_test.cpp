#include "engine/node/layout.h"

#include "engine/node/node_tree.h"
#include "failures.h"

#include <gtest/gtest.h>

namespace {
struct LayoutTest : testing::Test {
    LayoutTest() { screen.AddRectangle().SetSize({1000, 2000}); }

    static Rect AreaOf(Node& node) { return node.GetRectangle().WorldArea(); }

    RecordedFailures failures;
    NodeTree tree;
    Node& screen = tree.CurrentScene().AddChild("Screen");
};

void ExpectArea(Node& node, Rect expected) {
    const Rect found = node.GetRectangle().WorldArea();
    EXPECT_LT(Length(found.Low() - expected.Low()) + Length(found.Size() - expected.Size()), 1e-2f)
        << node.name << ": " << found.x << ' ' << found.y << ' ' << found.width << ' '
        << found.height;
}
}  // namespace

TEST_F(LayoutTest, ElementsHangOnTheirAnchors) {
    ExpectArea(screen, {-500, -1000, 1000, 2000});
    Node& full = screen.AddChild("full");
    ExpectArea(full, {-500, -1000, 1000, 2000});
    const struct {
        Placement placement;
        Rect area;
    } cases[] = {
        {{.difference = {-20, -40}}, {-490, -980, 980, 1960}},
        {{.anchorLow = {0, 1}, .pivot = {0, 1}, .difference = {0, 100}}, {-500, 900, 1000, 100}},
        {{.anchorLow = {1, 0},
          .anchorHigh = {1, 0},
          .pivot = {1, 0},
          .place = {-10, 10},
          .difference = {80, 60}},
         {410, -990, 80, 60}},
    };
    for (const auto& c : cases) {
        full.GetRectangle().Write(c.placement);
        ExpectArea(full, c.area);
    }
}

TEST_F(LayoutTest, TurnsAndScalesApplyAboutThePivot) {
    Node& outer = screen.AddChild("outer");
    Node& inner = outer.AddChild("inner");
    outer.GetRectangle().Write(
        {.anchorLow = {0, 0}, .anchorHigh = {0, 0}, .pivot = {0, 0}, .difference = {200, 100}});
    inner.GetRectangle().Write(
        {.anchorLow = {1, 1}, .anchorHigh = {1, 1}, .pivot = {1, 1}, .difference = {50, 20}});
    ExpectArea(inner, {-350, -920, 50, 20});
    outer.scale = {2, 2, 2};
    inner.position = {0, 10};
    ExpectArea(outer, {-500, -1000, 400, 200});
    ExpectArea(inner, {-200, -820, 100, 40});
    outer.turn = Turn::FromAngles({0, 0, 90});
    ExpectArea(outer, {-700, -1000, 200, 400});

    const Rect before = AreaOf(inner);
    inner.SetParent(screen, KeepWorldPlace::Yes);
    ExpectArea(inner, before);
    EXPECT_EQ(inner.position, Vector3(0, 10));  // an animation on top goes on
}
