#include "engine/motion/spline.h"
#include "engine/motion/spring_path.h"
#include "engine/node/node_tree.h"
#include "foundation/time/clock.h"

#include <cmath>
#include <gtest/gtest.h>

TEST(Splines, AreReadByTheDistanceAlongThem) {
    Spline2 spline;
    EXPECT_EQ(spline.Evaluate(1), Vector2());
    spline.nodes = {{0, 0}, {2, 0}, {4, 0}};
    spline.MakeDirty();
    EXPECT_FLOAT_EQ(spline.FullLength(), 4);
    EXPECT_NEAR(spline.RealLength(), 4, 0.001f);
    EXPECT_FLOAT_EQ(spline.Evaluate(2).x, 2);
    EXPECT_EQ(spline.Evaluate(-1), Vector2(0, 0));
    EXPECT_EQ(spline.Evaluate(9), Vector2(4, 0));
    EXPECT_EQ(spline.EvaluateWithInfo(3).curveIndex, 1);
    spline.CalculateSegments(8);
    EXPECT_NEAR(spline.GetLinearPosition(1).x, 1, 0.001f);
    spline.nodes[2] = {2, 2};
    spline.MakeDirty();
    EXPECT_EQ(spline.Evaluate(4), Vector2(2, 2));
    EXPECT_GT(spline.RealLength(), 4) << "it has a bend now";
    spline.cyclic = true;
    spline.MakeDirty();
    EXPECT_EQ(spline.Evaluate(100), Vector2(0, 0));
}

struct Springs : testing::Test {
    Springs() {
        frameClock.step = 0.016f;
        to.position = {10, 0, 0};
        path.otherAnchor = to;
    }
    void Run(int frames) {
        for (int i = 0; i < frames; ++i) path.OnUpdate();
    }

    NodeTree tree;
    Node &from = tree.AddScene("Scene").AddChild("From"), &to = from.Scene().AddChild("To");
    SpringSegmentPath& path = from.Add<SpringSegmentPath>();
};

TEST_F(Springs, HangBetweenTheirAnchors) {
    EXPECT_EQ(path.GetPoints().size(), 11u);
    Run(100);
    EXPECT_NEAR(path.GetPoints()[5].y, 0, 0.001f);
    EXPECT_NEAR(path.GetPoints()[5].x, 5, 0.001f);
    path.AddForce({5, -2}, 20);
    Run(3);
    EXPECT_GT(path.GetPoints()[5].y, 0);
    EXPECT_EQ(path.GetPoints().back(), Vector3(10, 0, 0));
    path.otherAnchor = {};
    Run(1);
    EXPECT_TRUE(path.GetPoints().empty());
}

TEST_F(Springs, StayWholeWhenTheirAnchorsMeet) {
    to.position = {};
    path.GetPoints();
    Run(10);
    for (const Vector3 point : path.GetPoints()) EXPECT_TRUE(std::isfinite(point.x));
}
