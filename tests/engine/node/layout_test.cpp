#include "engine/node/component_classes.h"
#include "engine/node/layout_groups.h"
#include "engine/node/node_tree.h"
#include "engine/node/templates.h"
#include "failures.h"

#include <gtest/gtest.h>

namespace {
// Has a size of its own.
struct Box : Component, IMeasured {
    void Members(MemberList& m) override {
        m("least", least);
        m("size", size);
        m("grows", addsNodes);
    }

    Sizes Measure(int) override {
        if (addsNodes) Owner().AddChild("more");  // not allowed during layout
        return {least, size};
    }

    float least = 0, size = 0;
    bool addsNodes = false;
};

struct LayoutTest : testing::Test {
    LayoutTest() { screen.AddRectangle().SetSize({1000, 2000}); }

    static void SetUpTestSuite() { RegisterComponent<Box>("Box"); }
    static Rect AreaOf(Node& node) { return node.GetRectangle().WorldArea(); }

    Node& Add(const std::string& text) {
        Templates templates([&](const std::string&) { return text; });
        return *templates.Copy("T", screen);
    }

    RecordedFailures failures;
    NodeTree tree;
    Node& screen = tree.CurrentScene().AddChild("Screen");
};

// "0+100 120+50": start and length of each child.
std::string Along(Node& parent, int axis) {
    std::string text;
    const Vector2 corner = parent.GetRectangle().WorldArea().Low();
    for (Node* const child : parent.Children()) {
        if (!child->Active()) continue;
        const Rect area = child->GetRectangle().WorldArea();
        text += (text.empty() ? "" : " ") + std::to_string(int((area.Low() - corner)[axis])) + "+" +
                std::to_string(int(area.Size()[axis]));
    }
    return text;
}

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
          .position = {-10, 10},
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
    outer.rotation = Quaternion::FromAngles({0, 0, 90});
    ExpectArea(outer, {-700, -1000, 200, 400});

    const Rect before = AreaOf(inner);
    inner.SetParent(screen, KeepWorldTransform::Yes);
    ExpectArea(inner, before);
    EXPECT_EQ(inner.position, Vector3(0, 10));  // the offset of an animation is kept
}

// On a canvas of 300 × 300.
TEST_F(LayoutTest, GroupsPlaceTheirChildren) {
    screen.GetRectangle().SetSize({300, 300});
    const char* const two = "A: { place: { width: 50, height: 20 } }, B: { place: { width: 100 } }";
    const char* const boxes = "A: { Box: { least: 100, size: 200 } }, B: { Box: { size: 200 } }";
    const char* const shares =
        "A: { place: { grow: 1 } }, B: { place: { width: 60 } }, C: { place: { grow: 2 } }";
    const char* const five = "A: {}, B: {}, C: {}, D: {}, E: {}";
    const struct {
        const char *group, *children, *widths, *heights;
    } cases[] = {
        {"Row: { spacing: 10, margin: \"5 6 7 8\" }", two, "5+50 65+100", "141+20 8+286"},
        {"Row: { align: \"middle\", across: \"start\" }", two, "75+50 125+100", "280+20 0+300"},
        {"Row: { align: \"end\", across: \"end\" }", two, "150+50 200+100", "0+20 0+300"},
        {"Row: {}", shares, "0+80 80+60 140+160", "0+300 0+300 0+300"},
        {"Row: {}", boxes, "0+166 166+133", "0+300 0+300"},  // each loses a third of its spare size
        {"Column: { spacing: 10 }", "A: { place: { height: 50 } }, B: { place: { grow: 1 } }",
         "0+300 0+300", "250+50 0+240"},
        {"Column: {}",
         "A: { place: { height: 50 } }, B: { place: { free: true, top: -9, height: 9 } }",
         "0+300 0+300", "250+50 300+9"},
        {"Column: { align: \"end\" }, place: { top: 0, height: \"fit\" }",
         "A: { place: { height: 50 } }, B: { active: false }, C: { place: { height: 70 } }",
         "0+300 0+300", "70+50 0+70"},
        {"Column: { spacing: 100, spare: 80 }",
         "A: { place: { height: 50 } }, B: { place: { height: 50 } }, C: { place: { height: 50 } }",
         "0+300 0+300 0+300", "250+50 125+50 0+50"},
        {"Row: { spacing: 100, shrinks: true }",
         "A: { place: { width: 200 } }, B: { place: { width: 300 } }", "-75+100 75+150",
         "0+150 0+150"},  // the shrunken parent's corner has moved by 75
        {"Grid: { width: 90, height: 50, spacing: 10 }", five, "0+90 100+90 200+90 0+90 100+90",
         "250+50 250+50 250+50 190+50 190+50"},
        {"Grid: { columns: 2, width: 90, height: 50, align: \"middle\" }, place: { bottom: 0, "
         "height: "
         "\"fit\" }",
         "A: {}, B: {}, C: {}", "60+90 150+90 60+90", "50+50 50+50 0+50"},
        {"Grid: { columns: 2, down: true, width: 90, height: 50 }", "A: {}, B: {}, C: {}",
         "0+90 0+90 90+90", "250+50 200+50 250+50"},
    };
    for (const auto& [group, children, widths, heights] : cases) {
        Node& parent = Add(std::string("{ ") + group + ", children: { " + children + " } }");
        EXPECT_EQ(Along(parent, 0), widths) << group;
        EXPECT_EQ(Along(parent, 1), heights) << group;
    }
}

TEST_F(LayoutTest, TheTreeCannotChangeWhileItIsLaidOut) {
    Add("{ Row: {}, children: { A: { Box: { grows: true } } } }").GetRectangle().Size();
    ASSERT_FALSE(failures.all.empty());
    EXPECT_EQ(failures.all[0],
              "Screen/T/A: Box.Measure: The tree can't be changed while it is being laid out");
}
