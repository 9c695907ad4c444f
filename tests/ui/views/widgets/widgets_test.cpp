#include "economy/grants/GameItemId.h"
#include "engine/canvas/groups.h"
#include "engine/canvas/image.h"
#include "engine/canvas/scroll_view.h"
#include "engine/canvas/text.h"
#include "engine/draw/texture.h"
#include "engine/images/bitmap.h"
#include "engine/motion/figure.h"
#include "engine/node/rectangle.h"
#include "engine/node/register.h"
#include "foundation/text/format.h"
#include "ui/views/canvas/canvas_views.h"
#include "ui/views/widgets/ChoiceWidgets.h"
#include "ui/views/widgets/GameItemRewardInstantiator.h"
#include "ui/views/widgets/InfoViewShowAnimation.h"
#include "ui/views/widgets/ProgressBars.h"
#include "ui/views/widgets/layout/RawImageAspectRatioFitter.h"
#include "ui/views/widgets/layout/SynchronisedChildScaler.h"

#include <cmath>

namespace {
struct WidgetsTest : CanvasViewsTest {
    static void SetUpTestSuite() {
        CanvasViewsTest::SetUpTestSuite();
        static bool registered = false;
        if (!std::exchange(registered, true)) RegisterLayoutGroups();
    }

    // Makes a node on a view that fills the screen.
    Node& Make(const std::string& text) { return Show(text).Owner(); }

    std::string TextOf(Node& node) { return node.Find<Text>()->Get(); }
};
}  // namespace

TEST_F(WidgetsTest, BarsShowTheirProgress) {
    Node& top = Make(R"(children: {
        Bar: { place: { width: 200 }, ProgressBarWidget: { clip: "Bar", label: "Bar", duration: 0.2 }, Clip: {}, Text: {} },
        Ring: { Image: {}, RadialProgressBar: { image: "Ring", least: 0.2, most: 0.8 } } })");
    Node& node = *top.FindNode("Bar");
    const auto right = [&] { return node.Find<Clip>()->margins.right; };
    ProgressBarWidget& bar = *node.Find<ProgressBarWidget>();
    bar.SetProgress(3, 4);
    EXPECT_EQ(right(), 50);
    EXPECT_EQ(TextOf(node), "3/4");
    Fiber filling(bar.AnimateProgressBarValue(0, 4, 4));
    EXPECT_EQ(right(), 200);
    Frame();
    Frame();
    EXPECT_NEAR(right(), 100, 1);
    EXPECT_EQ(TextOf(node), "2/4");
    for (int i = 0; i < 3; ++i) Frame();
    EXPECT_TRUE(filling.IsTerminated());
    EXPECT_EQ(right(), 0);
    EXPECT_EQ(TextOf(node), "4/4");

    RadialProgressBar& ring = *top.FindNode("Ring")->Find<RadialProgressBar>();
    const float& amount = top.FindNode("Ring")->Find<Image>()->amount;
    ring.SetProgress(1, 2);
    EXPECT_FLOAT_EQ(amount, 0.5f);
    filling.Start(ring.AnimateProgress(0, 1));
    EXPECT_FLOAT_EQ(amount, 0.2f);
    for (int i = 0; i < 17; ++i) Frame();
    EXPECT_FLOAT_EQ(amount, 0.8f);
    EXPECT_EQ(ring.CurrentFill(), 1);
}

// ---------------------------------------------------------------- lists
TEST_F(WidgetsTest, OneRowStaysInSight) {
    Node& top = Make(R"(children: { List: {
        place: { height: 400 }, ScrollView: { content: "Rows" },
        VerticalLayoutStickyElement: { list: "List", element: "Own", top: true, marginTop: 10, marginBottom: 20 },
        children: { Rows: { place: { top: 0, height: "fit" }, Column: {}, children: {
            Before: { place: { height: 1000 } }, Own: { place: { height: 100 } }, After: { place: { height: 1000 } } } } } } })");
    Node& list = *top.FindNode("List");
    const auto ownFromBelow = [&] {
        const float low = list.FindNode("Rows/Own")->GetRectangle().WorldArea().y;
        return (low - list.GetRectangle().WorldArea().y) / list.WorldScale().y;
    };
    for (int i = 0; i < 5; ++i) Frame();
    EXPECT_NEAR(ownFromBelow(), 20, 0.1f);
    list.Find<ScrollView>()->SetScrollPosition({0, 0.5f});
    Frame();
    EXPECT_NEAR(ownFromBelow(), 150, 0.1f) << "at its own place in the list";
    list.Find<ScrollView>()->SetScrollPosition({0, 0});
    Frame();
    EXPECT_NEAR(ownFromBelow(), 290, 0.1f);
}

TEST_F(WidgetsTest, ListsMoveTheirBackground) {
    Node& top = Make(R"(children: { Sky: { ScrollParallax: { list: "List", way: "0.5 0.5" } },
        List: { place: { width: 400, height: 400 }, ScrollView: { content: "Rows", across: true, down: false },
            LimitScroll: { list: "List", limits: "0.1 0.1" },
            children: { Rows: { place: { left: 0, width: 1400, bottom: 0, height: 100 } } } } })");
    ScrollView& list = *top.FindNode("List")->Find<ScrollView>();
    const Vector3& sky = top.FindNode("Sky")->position;
    Frame();
    EXPECT_EQ(sky.x, 0);
    list.SetScrollPosition({0.5f, 0});
    Frame();
    EXPECT_FLOAT_EQ(sky.x, -350);
    EXPECT_EQ(sky.y, 0);
    for (const auto [pulled, limited] : {std::pair(1.3f, 1.1f), {-0.2f, -0.1f}, {0.7f, 0.7f}}) {
        list.SetScrollPosition({pulled, 1});
        list.Moved.Raise({pulled, 1});
        EXPECT_NEAR(list.ScrollPosition().x, limited, 1e-4f);
    }
}

TEST_F(WidgetsTest, ListsShrinkTogether) {
    const SynchronisedChildScalerLifecycleHandler handler;
    std::string lists;
    for (const char* const items : {"100", "200", "50"})
        lists += Format(
            R"(L{0}: { place: { height: 120 }, children: { Items: { SynchronisedChildScaler: { container: "L{0}" },
            Column: {}, children: { Item: { place: { height: {0} } } } } } },)",
            items);
    Node& top = Make("children: {" + lists + "}");
    Frame();
    for (Node* const list : top.Children()) EXPECT_FLOAT_EQ(list->Children()[0]->scale.x, 0.6f);
    top.FindNode("L200/Items/Item")->Destroy();
    Frame();
    Frame();
    for (Node* const list : top.Children()) EXPECT_FLOAT_EQ(list->Children()[0]->scale.x, 1);
}

TEST_F(WidgetsTest, ARowOfRewardsShowsTheLastPackage) {
    struct : IRewardIconFactory {
        std::unique_ptr<Node> TryCreateIcon(RewardIconContext context,
                                            const GameItemAmount& item) override {
            if (item.id.item == "Odd") return nullptr;
            return std::make_unique<Node>(Format("{0}{1}", int(context), item.id.item));
        }
    } icons;
    const GameItemRewardInstantiatorLifecycleHandler handler(icons);
    Node& top = Make(
        R"(GameItemRewardInstantiator: { icons: "Row", context: "Tooltip" }, children: { Row: {} })");
    auto& row = *top.Find<GameItemRewardInstantiator>();
    row.InstantiateRewards({.items = {{{"Inventory", "Coin"}, 5}}});
    row.InstantiateRewards(
        {.items = {
             {{"Inventory", "Odd"}, 1}, {{"Inventory", "Life"}, 2}, {{"Inventory", "star"}, 1}}});
    std::string seen;
    for (const Node* const icon : top.FindNode("Row")->Children()) seen += icon->name + " ";
    EXPECT_EQ(seen, "2Life 2star ");
    EXPECT_EQ(row.InstantiatedRewards().size(), 2u);
}

// ---------------------------------------------------------------- parts that appear and disappear
TEST_F(WidgetsTest, PartsPopInOneAfterAnother) {
    Node& top = Make(
        R"(InfoViewShowAnimation: { parts: ["A", "B"], duration: 0.2, delay: 0.1, autoShow: true },
        children: { A: { scale: 2 }, B: {} })");
    Node &a = *top.FindNode("A"), &b = *top.FindNode("B");
    auto& animation = *top.Find<InfoViewShowAnimation>();
    EXPECT_FALSE(a.Active() || b.Active());
    Frame();
    Frame();
    EXPECT_TRUE(a.Active());
    EXPECT_FALSE(b.Active());
    animation.AnimateInfoView();  // half-grown parts still grow to their full size
    for (int i = 0; i < 8; ++i) Frame();
    EXPECT_EQ(a.scale.x, 2);
    EXPECT_TRUE(b.Active());
    for (int i = 0; i < 10; ++i) Frame();
    EXPECT_EQ(b.scale.x, 1);
}

TEST_F(WidgetsTest, AFigureShowsItsAnimationAgainAndAgain) {
    Node& top = Make(
        R"(TutorialLoopingSkelda: { figure: "Hand", animation: "tap", firstDelay: 0.5, length: 0.5, pause: 0.25 },
        children: { Hand: { Figure: {} } })");
    frameClock.step = 0.125f;
    std::string seen;
    for (int i = 0; i < 18; ++i) {
        Frame();
        seen += top.FindNode("Hand")->Active() ? '+' : '-';
    }
    EXPECT_EQ(seen, "----++++---++++---");
}

// ---------------------------------------------------------------- choices
TEST_F(WidgetsTest, AGreyButtonSwallowsPresses) {
    Node& top = Make(
        R"(GrayableButton: { enabledLook: "On", disabledLook: "Off", enabledText: "On", disabledText: "Off" },
        children: { On: { active: false, Text: {} }, Off: { Text: {} } })");
    GrayableButton& button = *top.Find<GrayableButton>();
    int presses = 0;
    const Connection pressed = button.ButtonPressed.Connect([&] { ++presses; });
    const auto press = [&] {
        top.Call("ButtonPressRegistered");
        return std::exchange(presses, 0);
    };
    EXPECT_FALSE(button.IsButtonEnabled());
    EXPECT_EQ(press(), 1) << "only its look is switched off";
    button.DisableButton();
    EXPECT_EQ(press(), 0);
    button.EnableButton();
    EXPECT_TRUE(button.IsButtonEnabled());
    EXPECT_EQ(press(), 1);
    button.SetAllLabelsText("Both");
    button.SetDisabledText("Grey");
    EXPECT_EQ(TextOf(*top.FindNode("On")) + TextOf(*top.FindNode("Off")), "BothGrey");
}

TEST_F(WidgetsTest, ADialogDimsUntilTheNextOneIsSeen) {
    const std::string text = R"(Image: { colour: "#00000080" }, Group: {}, Veil: { panel: "Panel" },
        children: { Panel: { Group: {} } })";
    const Image& first = *Make(text).Find<Image>();
    const CanvasGroup& panel = *first.Owner().FindNode("Panel")->Find<CanvasGroup>();
    const float full = first.colour.a;
    TestView& second = Create(text);
    Frame();
    EXPECT_NEAR(first.colour.a, full, 0.01f) << "the next dialog isn't shown yet";
    EXPECT_EQ(panel.alpha, 1);
    framework.viewPresentation.ShowView(second);
    Frame();
    EXPECT_NEAR(first.colour.a, 0, 0.01f);
    EXPECT_EQ(panel.alpha, 0);
    first.Owner().SetActive(false);
    first.Owner().SetActive(true);
    Frame();
    EXPECT_NEAR(first.colour.a, 0, 0.01f) << "it's still behind the next dialog";
    framework.viewPresentation.CloseAndDestroyView(second, Animate::No);
    Frame();
    EXPECT_EQ(panel.alpha, 1);
}

TEST_F(WidgetsTest, TexturesAreCutInTheMiddleToFillTheirNode) {
    const struct {
        int width, height;
        Vector2 node;
        Rect part;
    } cases[] = {{100, 200, {200, 100}, {0, 0.375f, 1, 0.25f}},
                 {200, 100, {100, 100}, {0.25f, 0, 0.5f, 1}},
                 {100, 100, {300, 300}, {0, 0, 1, 1}}};
    for (const auto& c : cases) {
        Node& node = tree.CurrentScene().AddChild("Image");
        node.AddRectangle().SetSize(c.node);
        auto& image = node.Add<TextureImage>();
        image.texture = std::make_shared<Texture>(Bitmap(c.width, c.height));
        node.Add<RawImageAspectRatioFitter>().AdjustAspect();
        EXPECT_EQ(image.part.Low(), c.part.Low());
        EXPECT_EQ(image.part.Size(), c.part.Size());
    }
}

TEST_F(WidgetsTest, BubblesStayOnTheScreen) {
    const auto leftOf = [&](int x, float scale = 1) {
        Node& view =
            Make("children: { Point: { place: { width: 0, height: 0, x: " + std::to_string(x) +
                 R"( }, children: { Bubble: {
            place: { width: 0, height: 0 }, SpeechBubble: { sheet: "Sheet", tip: "Tip" },
            children: { Sheet: { place: { width: 600, height: 200 } }, Tip: { place: { width: 64, height: 34 } } } } } } })");
        view.FindNode("Point")->scale = {scale, scale, scale};
        Frame();
        const Vector3 corner =
            view.FindNode("Point/Bubble/Sheet")->GetRectangle().WorldCorners()[0];
        return std::lround(view.WorldMatrix().Inverse()(corner).x);
    };
    EXPECT_EQ(leftOf(0), -300);
    EXPECT_EQ(leftOf(-400), -540 + 16);
    EXPECT_EQ(leftOf(400), 540 - 16 - 600);
    EXPECT_EQ(leftOf(400, 1.25f), 540 - 20 - 750);
    EXPECT_EQ(leftOf(-535), -535 - 72) << "the tip stays on the sheet";
    EXPECT_EQ(leftOf(-600), -540 + 16) << "the tip is out of sight";
}
