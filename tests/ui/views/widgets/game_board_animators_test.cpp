#include "foundation/text/format.h"
#include "ui/views/WrittenScreen.h"
#include "ui/views/canvas/canvas_views.h"
#include "ui/views/widgets/GameBoardAnimators.h"

#include <cmath>

namespace {
struct GameBoardAnimators : WrittenScreen {
    static void SetUpTestSuite() { CanvasViewsTest::SetUpTestSuite(); }

    int HeightOf(const Node& node) const {
        return int(std::lround(node.WorldPosition().y - screen.WorldPosition().y));
    }
};
constexpr auto curve = "movementCurve: { keys: [{ out: 2 }, { time: 0.5, value: 1, in: 2 }] }";
}  // namespace

TEST_F(GameBoardAnimators, AdditionalPivotsMoveAlong) {
    for (const bool parent : {false, true}) {
        Node& node = Show(Format(
            R"({ place: {}, children: {
                Hidden: { place: { y: 400, width: 9, height: 9 } },
                Friend: { place: { y: 400, width: 9, height: 9 } },
                Panel: { place: { width: 9, height: 9 }, children: { Pivot: { place: { width: 9, height: 9 } } } } },
              GameBoardAnimatorPivot: { pivotToAnimate: "Pivot", hiddenLocation: "Hidden",
                  animateParent: {0}, additionalPivotsToAnimate: ["Friend"], {1} } })",
            parent ? "true" : "false", curve));
        auto& animator = *node.Find<GameBoardAnimatorPivot>();
        Node& moved = animator.AnimatingTransform();
        EXPECT_EQ(moved.name, parent ? "Panel" : "Pivot");
        Node& other = *node.FindNode("Friend");
        animator.Initialize();
        EXPECT_EQ(HeightOf(moved), 400);
        EXPECT_EQ(HeightOf(other), 400);

        Fiber in(animator.AnimateIn());
        Frames(2);
        EXPECT_EQ(HeightOf(moved), 200);
        Frames(5);
        EXPECT_EQ(HeightOf(moved), 0);
        EXPECT_EQ(HeightOf(other), 0);
        Fiber out(animator.AnimateOut());
        Frames(7);
        EXPECT_EQ(HeightOf(moved), 400);
        EXPECT_EQ(HeightOf(other), 400);
        EXPECT_TRUE(out.IsTerminated());
    }
}

TEST_F(GameBoardAnimators, ABannerLeavesByItselfOnceAndEarlierWhenItIsSentAway) {
    Node& node = Show(Format(R"({ place: {}, children: {
        Hidden: { place: { y: 400, width: 9, height: 9 } }, Banner: { place: { width: 9, height: 9 } } },
        GameBoardBannerAnimator: { bannerPivot: "Banner", hiddenLocation: "Hidden",
                                   secondsBeforeAnimateOut: 1, {0} } })",
                             curve));
    auto& banner = *node.Find<GameBoardBannerAnimator>();
    const Node& shown = *node.FindNode("Banner");
    banner.Initialize();
    Fiber fiber(banner.AnimateIn());
    Frames(6);
    EXPECT_TRUE(fiber.IsTerminated());
    EXPECT_EQ(HeightOf(shown), 0);
    Frames(4);
    EXPECT_EQ(HeightOf(shown), 0);
    Frames(10);
    EXPECT_EQ(HeightOf(shown), 400);

    fiber.Start(banner.AnimateIn());
    Frames(7);
    fiber.Start(banner.AnimateOut());
    Frames(2);
    EXPECT_EQ(HeightOf(shown), 200);
    Frames(4);
    EXPECT_TRUE(fiber.IsTerminated());
    EXPECT_EQ(HeightOf(shown), 400);
    Frames(20);
    EXPECT_EQ(HeightOf(shown), 400);
}
