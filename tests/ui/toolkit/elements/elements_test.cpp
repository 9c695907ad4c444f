#include "engine/draw/cameras/camera.h"
#include "engine/node/node_tree.h"
#include "ui/toolkit/elements/Layouts.h"
#include "ui/toolkit/elements/UIBounds.h"
#include "ui/toolkit/elements/UIInstantiator.h"
#include "ui/toolkit/elements/UIProjectSettings.h"
#include "ui/toolkit/elements/UISafeArea.h"
#include "ui/views/WrittenScreen.h"

#include <gtest/gtest.h>

void RegisterToolkitElementClasses();

namespace {
struct Elements : testing::Test {
    NodeTree tree;
    UIElement& top = Add(tree.CurrentScene(), "top", {100, 100});

    static UIElement& Add(Node& parent, std::string name, Vector2 size, Vector2 place = {}) {
        Node& node = parent.AddChild(std::move(name));
        node.position = Vector3(place);
        UIElement& element = node.Add<UIElement>();
        element.SetSize(size);
        return element;
    }

    void Frame() {
        tree.Update();
        tree.LayOut();
        tree.DeleteDestroyed();
    }

    template <class Layout> Layout& Arrange(Vector2 size) {
        top.SetSize(size);
        return top.Owner().Add<Layout>();
    }

    // "a 10 20 40 40" for each child, in their order.
    std::string Places() {
        top.MarkNeedsLayout();
        Frame();
        std::string all;
        for (const Node* const child : top.Owner().Children()) {
            const UIElement& element = *child->Find<UIElement>();
            all += child->name + " " + ToText(element.LocalPosition() + Vector2()) + " " +
                   ToText(element.Size()) + "\n";
        }
        return all;
    }
};

struct HearsSizes : Component {
    int heard = 0;
    void Actions(ActionList& a) override {
        a("UIElementSizeChanged", [this] { ++heard; });
    }
};
}  // namespace

TEST_F(Elements, FollowTheirParentByTheirAnchors) {
    using enum UIAutoSizing;
    const struct {
        UIAutoSizing flags;
        Vector2 place, size;
    } cases[] = {
        {None, {0, 0}, {20, 20}},          {LeftAnchor, {-50, 0}, {20, 20}},
        {RightAnchor, {50, 0}, {20, 20}},  {LeftAnchor | RightAnchor, {0, 0}, {120, 20}},
        {FlexibleWidth, {0, 0}, {40, 20}}, {FlexibleWidth | LeftAnchor, {-20, 0}, {80, 20}},
        {TopAnchor, {0, -25}, {20, 20}},   {FlexibleHeight, {0, 0}, {20, 10}}};
    std::vector<UIElement*> children;
    for (const auto& c : cases)
        children.push_back(&Add(top.Owner(), "child", {20, 20})),
            children.back()->autoSizing = c.flags;
    children[0]->Owner().SetActive(false);  // inactive children also get a position
    Frame();
    for (const UIElement* const child : children)
        EXPECT_EQ(child->LocalPosition(), Vector2()) << "the first layout moves nothing";
    top.SetSize({200, 50});
    Frame();
    for (std::size_t i = 0; i < children.size(); ++i) {
        EXPECT_EQ(children[i]->LocalPosition(), cases[i].place) << i;
        EXPECT_EQ(children[i]->Size(), cases[i].size) << i;
    }
}

TEST_F(Elements, SizeChangesReachAllDescendants) {
    UIElement& child = Add(top.Owner(), "child", {40, 40});
    UIElement& inner = Add(child.Owner(), "inner", {20, 20});
    inner.autoSizing = UIAutoSizing::AllCorners;
    Frame();
    child.SetSize({80, 40});
    top.SetSize({200, 100});  // the child waits for this layout
    EXPECT_TRUE(child.WaitsForAncestor());
    Frame();
    EXPECT_EQ(inner.Size(), Vector2(60, 20));
    EXPECT_FALSE(child.NeedsLayout() || top.NeedsLayout());
    child.SetSizeAndDoLayout({100, 50});
    EXPECT_EQ(inner.Size(), Vector2(80, 30));
}

TEST_F(Elements, TellWhenTheirSizeChanges) {
    HearsSizes& ears = top.Owner().Add<HearsSizes>();
    top.boxCollider = Vector3{1, 1, 0};
    top.SetSize({50, 0});
    top.SetSize({50, 0});
    EXPECT_EQ(ears.heard, 1);
    EXPECT_EQ(top.Size(), Vector2(50, 0.001f));
    EXPECT_EQ(*top.boxCollider, Vector3(50, 0.001f, 1));
    top.boxCollider->z = 3;
    top.SetSize({10, 10});
    EXPECT_EQ(*top.boxCollider, Vector3(10, 10, 3));
    top.SetRectInLocalPos({0, 0, 20, 40});
    EXPECT_EQ(ears.heard, 2);
    EXPECT_EQ(top.GetRectInLocalPos(), Rect(0, 0, 20, 40));
}

TEST_F(Elements, DefaultSizeIsOneByOne) {
    UIElement& bare = tree.CurrentScene().AddChild("bare").Add<UIElement>();
    EXPECT_FALSE(bare.SizeIsValid());
    Frame();
    EXPECT_EQ(bare.Size(), Vector2(1, 1));
}

TEST_F(Elements, FlowInRowsThatBreak) {
    auto& flow = Arrange<UIAdvancedFlowLayout>({100, 100});
    for (const char* const name : {"a", "b", "c"}) Add(top.Owner(), name, {40, 10});
    EXPECT_EQ(Places(), "a -30 45 40 10\nb 10 45 40 10\nc -30 35 40 10\n");
    flow.horizontalAlignment = Alignment::Right;
    flow.verticalAlignment = VAlignment::Bottom;
    flow.layoutPadding = {5, 5};
    EXPECT_EQ(Places(), "a 25 -40 40 10\nb -15 -40 40 10\nc 25 -30 40 10\n");
    flow.horizontalAlignment = Alignment::Center;
    flow.verticalAlignment = VAlignment::Center;
    flow.layoutPadding = {};
    flow.horizontalSpacing = 10;
    EXPECT_EQ(Places(), "a -25 5 40 10\nb 25 5 40 10\nc 0 -5 40 10\n");
    flow.horizontalAlignment = Alignment::Left;
    Add(top.Owner(), "wide", {150, 10});
    Add(top.Owner(), "z", {40, 10}).Owner().SetActive(false);
    flow.verticalAlignment = VAlignment::Top;
    flow.horizontalSpacing = 0;
    top.Owner().FindNode("c")->SetActive(false);
    EXPECT_EQ(Places(),
              "a -30 45 40 10\nb 10 45 40 10\nc 0 -5 40 10\nwide 25 35 150 10\nz 0 0 40 10\n");
}

TEST_F(Elements, FlowByNameAndGiveUpAfterAHundredSteps) {
    auto& flow = Arrange<UIFlowLayout>({100, 100});
    for (const char* const name : {"c", "a", "b"})
        Add(top.Owner(), name, {40, name[0] == 'a' ? 20.0f : 10.0f});
    EXPECT_EQ(Places(),
              "c -30 25 40 10\na -30 40 40 20\nb 10 45 40 10\n");  // rows fit their highest child
    flow.center = true;
    EXPECT_EQ(Places(), "c 0 25 40 10\na -20 40 40 20\nb 20 45 40 10\n");
    flow.center = false;
    flow.padding = {5, 0};
    Add(top.Owner(), "d", {200, 10});  // never fits, so the layout gives up
    EXPECT_EQ(Places().substr(0, 14), "c -30 25 40 10");
}

TEST_F(Elements, StandInGridsAndStacks) {
    auto& grid = Arrange<UIGridLayout>({90, 40});
    for (const char* const name : {"a", "b", "c", "d", "e"}) Add(top.Owner(), name, {1, 1});
    grid.centerAlign = true;
    EXPECT_EQ(Places(),
              "a -30 10 30 20\nb 0 10 30 20\nc 30 10 30 20\nd -15 -10 30 20\ne 15 -10 30 20\n");
    grid.rightAlign = true;
    grid.maxElementSize = {10, 0};
    EXPECT_EQ(Places().substr(0, 14), "a 30 -10 10 20");
    grid.numColums = 0;
    Places();
    EXPECT_EQ(grid.numColums, 1);
    grid.SetEnabled(false);

    UIElement& stack = Add(tree.CurrentScene(), "stack", {60, 100});
    stack.Owner().Add<UIVerticalLayout>().alignment = VAlignment::Center;
    stack.Owner().Find<UIVerticalLayout>()->spacing = 10;
    const UIElement &first = Add(stack.Owner(), "a", {5, 20}),
                    &second = Add(stack.Owner(), "b", {5, 30});
    Frame();
    EXPECT_EQ(first.GetRectInLocalPos(), Rect(-30, 10, 60, 20));
    EXPECT_EQ(second.GetRectInLocalPos(), Rect(-30, -30, 60, 30));
}

TEST_F(Elements, ParentLayoutArrangesThemAgain) {
    UIElement &around = Add(top.Owner(), "around", {60, 100}),
              &stack = Add(around.Owner(), "stack", {60, 100}),
              &first = Add(stack.Owner(), "a", {60, 20}),
              &second = Add(stack.Owner(), "b", {60, 20});
    stack.Owner().Add<UIVerticalLayout>();
    Frame();
    first.SetSize({60, 60});
    Frame();
    EXPECT_EQ(second.LocalPosition(), Vector2(0, 20)) << "the stack hasn't been updated yet";
    top.MarkNeedsLayout();
    Frame();
    EXPECT_EQ(first.LocalPosition(), Vector2(0, 20));
    EXPECT_EQ(second.LocalPosition(), Vector2(0, -20));
}

TEST_F(Elements, KeepTheirShapeAndFillBars) {
    auto& aspect = Arrange<UIAspectLayout>({100, 100});
    UIElement& wide = Add(top.Owner(), "wide", {20, 10}, {5, 5});
    Frame();
    EXPECT_EQ(wide.GetRectInLocalPos(), Rect(-50, -25, 100, 50));
    aspect.correction = AspectCorrection::Fill;
    EXPECT_EQ(Places(), "wide 0 0 200 100\n");
    aspect.Destroy();
    Frame();
    top.SetSize({100, 20});
    top.Owner().Add<UIBarLayout>().SetValue(0.5f);
    EXPECT_EQ(Places(), "wide -25 0 50 20\n");
    top.Owner().Find<UIBarLayout>()->SetValue(0.01f);
    EXPECT_EQ(Places(), "wide -40 0 20 20\n");
}

TEST_F(Elements, FillTheSafeAreaOfTheirView) {
    struct View : Component, IUIViewSize {
        Vector2 CalculateViewSizeForScreen(Vector2 screen) const override { return screen / 2; }
    };
    auto& safe = tree.CurrentScene().AddChild("safe").Add<UISafeAreaElement>();
    safe.SetScreenAndSafeAreaRects({0, 0, 200, 400}, {0, 40, 200, 300});
    safe.SetSize({10, 10});
    EXPECT_FALSE(safe.SizeIsValid());  // it waits for a view
    Node& view = tree.CurrentScene().AddChild("view");
    view.Add<View>();
    safe.Owner().SetActive(false);
    safe.Owner().SetParent(view);
    safe.Owner().SetActive(true);
    EXPECT_EQ(safe.Size(), Vector2(100, 150));
    EXPECT_EQ(safe.LocalPosition(), Vector2(0, -5));

    screenSize = {1125, 2436};
    Rect area;
    UISafeArea::EmulateSafeArea(area);
    EXPECT_EQ(area, Rect(0, 102, 1125, 2202));
    screenSize = {1080, 1920};
}

TEST(UIUtility, CountsWithShapesAndGrids) {
    using enum AspectCorrection;
    EXPECT_EQ(UIUtility::CorrectSizeToAspect({100, 100}, 2, Fit), Vector2(100, 50));
    EXPECT_EQ(UIUtility::CorrectSizeToAspect({100, 100}, 2, Fill), Vector2(200, 100));
    EXPECT_EQ(UIUtility::CorrectSizeToAspect({100, 100}, 0.5f, Fit), Vector2(50, 100));
    EXPECT_EQ(UIUtility::CorrectSizeToAspect({100, 100}, 0, Fill), Vector2(100, 100));
    EXPECT_EQ(UIUtility::FindScaleFactorToFit({200, 100}, {100, 100}, Fit), 0.5f);
    EXPECT_EQ(UIUtility::FindScaleFactorToFit({200, 100}, {100, 100}, Fill), 1);
    EXPECT_EQ(UIUtility::GetPositionsForGridLayout({10, 10}, 2, 3),
              (std::vector<Vector3>{{-10, 5}, {0, 5}, {10, 5}, {-10, -5}, {0, -5}, {10, -5}}));
    EXPECT_EQ(UIUtility::GetRectsForGridLayout({1, 1}, {10, 10}, 1, 2),
              (std::vector<Rect>{{-9, -4, 10, 10}, {1, -4, 10, 10}}));
    const auto pages = UIUtility::GetPagedGridRects(2, 2, {200, 100}, 5);
    EXPECT_EQ(pages[3], Rect(0, -50, 100, 50));
    EXPECT_EQ(pages[4], Rect(100, 0, 100, 50));

    UIBounds bounds;
    bounds.Encapsulate(Vector2{2, 3});
    EXPECT_EQ(bounds.Size(), Vector2());
    EXPECT_EQ(bounds.Center(), Vector2(2, 3));
    EXPECT_EQ(UIPivotExtensions::GetVAlignment(UIPivot::Right), VAlignment::Center);
    EXPECT_EQ(UIPivotExtensions::GetAlignment(UIPivot(9)), Alignment::Left);
}

TEST_F(WrittenScreen, CopiedTemplatesCanHaveAnotherSize) {
    RegisterOnce({RegisterToolkitElementClasses});
    files["Box"] = R"({ world: true, UIElement: { size: "100 50" },
        children: { Face: { UIElement: { size: "90 40", autoSizing: "allCorners" } } } })";
    Node& top = Show(R"({ children: {
        Wide: { like: "Box", UIElement: { size: "200 50" } },
        Place: { world: true, UIElement: { size: "60 60" }, UIInstantiator: { prefab: "Box" } } } })");
    Frames(1);
    tree.LayOut();
    EXPECT_EQ(top.FindNode("Wide/Face")->Find<UIElement>()->Size(), Vector2(190, 40));
    EXPECT_EQ(top.FindNode("Place/Box_instance/Face")->Find<UIElement>()->Size(), Vector2(50, 50));
    ASSERT_TRUE(UIProjectSettings::Get());
    EXPECT_EQ(UIProjectSettings::Get()->defaultViewSize, Vector2(1080, 1920));
}

TEST(UIProjectSettings, FindsViewsByTheirType) {
    UIProjectSettings settings;
    EXPECT_FALSE(settings.SettingsData().FindInfoWithType("A"));
    UIProjectSettings written;
    written.settingsDataSerialized =
        R"({"ViewInfoByName": {"Help": {"TypeName": "HelpView", "AssetPath": "Help/View"}}})";
    EXPECT_EQ(written.SettingsData().FindInfoWithType("HelpView")->AssetPath, "Help/View");
    EXPECT_FALSE(written.SettingsData().FindInfoWithType("Help"));
}
