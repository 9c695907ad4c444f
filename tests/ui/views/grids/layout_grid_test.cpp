/*
 * Checks where a layout grid puts its elements and how the others move while one arrives or
 * leaves. A test writes a grid as text, adds named elements and compares Seen, a string of names
 * and positions, with the expected one. Arrival serves as the cell animation and holds its element
 * at 1000, so a running arrival is easy to tell from a finished one. Animations run on fibers and
 * advance with Frames.
 */
#include "foundation/fibers/fiber_helper.h"
#include "foundation/text/format.h"
#include "ui/views/WrittenScreen.h"
#include "ui/views/grids/LayoutGrid.h"

#include <algorithm>

void RegisterLayoutGridClasses();

namespace {
// Puts its element far away, and then into its cell.
struct Arrival : ILayoutGridCellAnimation {
    explicit Arrival(float delayOthers = 0) : delayOthers(delayOthers) {}
    float DelayOtherCellAnimations() const override { return delayOthers; }
    Routine Animate(std::shared_ptr<const LayoutGridCell> cell) override {
        // The Ref turns empty if the element is destroyed during the wait, so the last line must
        // ask again.
        const Ref<Node> element = cell->element;
        element->position = {1000, 0, 0};
        co_yield FiberHelper::Wait(0.5f);
        // Read after the wait, so the element lands where its cell is by then.
        if (element) element->position = cell->position;
    }
    float delayOthers;
};

struct LayoutGridTest : WrittenScreen {
    static void SetUpTestSuite() { RegisterOnce({RegisterLayoutGridClasses}); }

    LayoutGrid& Grid(const std::string& text) { return *Show(text).Find<LayoutGrid>(); }

    // A square of 50 units, unless the text says otherwise.
    Node& Element(LayoutGrid& grid, const std::string& name,
                  const std::string& text = "{ place: { width: 50, height: 50 } }") {
        Node& element = Show(text);
        element.name = name;
        element.SetParent(grid.Owner());
        return element;
    }

    // The elements and their positions along the grid: "a -60, b 0".
    static std::string Seen(LayoutGrid& grid, int axis = 0) {
        const Vector3 middle = grid.Owner().WorldPosition();
        std::vector<std::pair<float, std::string>> all;
        for (Node* const child : grid.Owner().Children()) {
            const Vector3 place = child->WorldPosition() - middle;
            all.emplace_back(axis ? place.y : place.x, child->name);
        }
        // Elements at the same place are sorted by name, which gives strings like "b -50, c -50" a
        // fixed order.
        std::ranges::sort(all);
        std::string seen;
        for (const auto& [place, name] : all)
            seen += Format("{0}{1} {2}", seen.empty() ? "" : ", ", name, int(place));
        return seen;
    }
};
}  // namespace

TEST_F(LayoutGridTest, IsCentredWhereverElementsAreAdded) {
    using enum AddToLayoutGridDirection;
    // Neighbouring middles are 50 + 10 = 60 apart and the whole is centred on 0, so two cells lie
    // at -30 and 30. Center inserts at half the count, rounded down: d gets index 1 among three
    // cells, e gets index 2 among four.
    const struct {
        std::vector<AddToLayoutGridDirection> to;
        const char* seen;  // cells of 50 and gaps of 10
    } cases[] = {
        {{Start}, "a 0"},
        {{End, End}, "a -30, b 30"},
        {{End, Start, End}, "b -60, a 0, c 60"},
        {{End, End, End, Center}, "a -90, d -30, b 30, c 90"},
        {{End, End, End, End, Center}, "a -120, b -60, e 0, c 60, d 120"},
    };
    for (const auto& [to, seen] : cases) {
        auto& row =
            Grid("{ place: { width: 400, height: 50 }, HorizontalLayoutGrid: { padding: 10 } }");
        auto& column =
            Grid("{ place: { width: 50, height: 400 }, VerticalLayoutGrid: { padding: 10 } }");
        for (std::size_t i = 0; i < to.size(); ++i) {
            const std::string name(1, char('a' + i));
            row.AddInstantly(Element(row, name), name, to[i]);
            column.AddInstantly(Element(column, name), name, to[i]);
            EXPECT_EQ(row.FindCellInfoFromId("a")->element->name, "a");
        }
        EXPECT_EQ(Seen(row), seen);
        EXPECT_EQ(Seen(column, 1), seen);
    }
}

// Three cells need 3 * 50 + 2 * 10 = 170, just the grid's width. Four would need 230, so the outer
// middles stay at -60 and 60 and the others share the 120 between them in steps of 40.
TEST_F(LayoutGridTest, CanSqueezeElementsToStayInside) {
    auto& row = Grid(
        "{ place: { width: 170, height: 50 }, "
        "HorizontalLayoutGrid: { padding: 10, staysInside: true } }");
    std::string seen;
    for (const char* const name : {"a", "b", "c", "d"}) {
        row.AddInstantly(Element(row, name), name, AddToLayoutGridDirection::End);
        seen += Seen(row) + "; ";
    }
    EXPECT_EQ(seen, "a 0; a -30, b 30; a -60, b 0, c 60; a -60, b -20, c 20, d 60; ");
}

TEST_F(LayoutGridTest, ElementsFillItsCells) {
    // The scale is the cell's size, 80 from the grid or 50 from maxSize, divided by the element's
    // height: 80 / 40 = 2, or 80 / 20 = 4 where the inner node counts. The width doesn't change
    // the distance: an element 200 wide still takes 50, and one 9 wide takes 50 * 1.5 = 75.
    const struct {
        const char *grid, *element;
        float scale;
        int distance;
    } cases[] = {
        {"{}", "{ place: { width: 40, height: 40 } }", 2, 80},
        {"{ maxSize: 50 }", "{ place: { width: 200, height: 25 } }", 2, 50},
        {"{ maxSize: 50, maxCellSizeMultiplier: 1.5 }", "{ place: { width: 9, height: 50 } }", 1,
         75},
        {"{}",
         "{ place: { width: 40, height: 40 }, LayoutGridBoundsOverride: { rectTransform: "
         "\"Inner\" }, children: { Inner: { place: { width: 20, height: 20 } } } }",
         4, 80},
        {"{}", "{ place: { width: 40, height: 0 } }", 1, 80},  // without a height, it isn't scaled
    };
    for (const auto& [members, text, scale, distance] : cases) {
        auto& grid = Grid("{ place: { width: 600, height: 80 }, HorizontalLayoutGrid: " +
                          std::string(members) + " }");
        Node& a = Element(grid, "a", text);
        grid.AddInstantly(a, "a", AddToLayoutGridDirection::End);
        grid.AddInstantly(Element(grid, "b"), "b", AddToLayoutGridDirection::End);
        EXPECT_EQ(a.scale.y, scale) << text;
        EXPECT_EQ(grid.FindCellInfoFromId("b")->position.x, float(distance) / 2) << members;
        grid.UpdateLayout();
        EXPECT_EQ(a.scale.y, scale * scale) << text;  // scaled once more
    }
}

// Without padding, two cells lie at -25 and 25 and three at -50, 0 and 50.
static constexpr auto moving =
    "{ place: { width: 600, height: 50 }, HorizontalLayoutGrid: { animationDuration: 0.25 } }";

TEST_F(LayoutGridTest, OthersMakeRoomAfterADelay) {
    auto& grid = Grid(moving);
    grid.AddInstantly(Element(grid, "a"), "a", AddToLayoutGridDirection::End);
    Fiber fiber(
        grid.AddAndWaitForAnimate({{Element(grid, "b"), "b", std::make_shared<Arrival>(0.25f)},
                                   {Element(grid, "c"), "c", std::make_shared<Arrival>()}},
                                  AddToLayoutGridDirection::End));
    Frames(2);
    EXPECT_EQ(Seen(grid), "a 0, b 1000, c 1000");
    Frames(2);
    // The delay is over and a is halfway to -50, while b and c still wait in their own animations.
    EXPECT_EQ(Seen(grid), "a -25, b 1000, c 1000");
    Frames(4);
    EXPECT_EQ(Seen(grid), "a -50, b 0, c 50");
    EXPECT_TRUE(fiber.IsTerminated());
}

TEST_F(LayoutGridTest, NewElementsEndRunningAnimations) {
    auto& grid = Grid(moving);
    const auto add = [&](const char* id) {
        grid.AddAndStartAnimate({{Element(grid, id), id, std::make_shared<Arrival>()}},
                                AddToLayoutGridDirection::End);
    };
    frameClock.step = 0;  // works even if no time passes
    add("a");
    Frames(1);
    add("b");
    Frames(1);
    EXPECT_EQ(Seen(grid), "a 0, b 1000");
    add("c");
    Frames(1);
    // Adding c ends b's arrival, which still puts b in its cell at 25, and a's move to -25. The
    // next moves, to -50 and 0, get no time.
    EXPECT_EQ(Seen(grid), "a -25, b 25, c 1000");
    EXPECT_EQ(frameClock.step, 0);
}

TEST_F(LayoutGridTest, RemovedElementBelongsToTheCaller) {
    auto& grid = Grid(moving);
    for (const char* id : {"a", "b", "c", "d", "e"})
        grid.AddInstantly(Element(grid, id), id, AddToLayoutGridDirection::End);
    EXPECT_EQ(grid.RemoveInstantly("x", true), nullptr);
    // With false the others aren't laid out again, or b to e would lie at -75 to 75. The node
    // stays a child of the grid until the caller destroys it.
    Node* const a = grid.RemoveInstantly("a", false);
    ASSERT_TRUE(a);
    EXPECT_EQ(Seen(grid), "a -100, b -50, c 0, d 50, e 100");
    a->Destroy();
    // With true the three cells left move to -50, 0 and 50. b has no cell any more but is still
    // listed as a child.
    EXPECT_EQ(grid.RemoveInstantly(*grid.FindCellInfoFromId("b")->element, true)->name, "b");
    EXPECT_EQ(Seen(grid), "b -50, c -50, d 0, e 50");

    EXPECT_EQ(grid.RemoveAndStartAnimate("c", Arrival(0.125f))->name, "c");
    Frames(5);
    EXPECT_EQ(Seen(grid), "b -50, c -50, d -25, e 25");

    // The routine plays the removed element's own animation. The grid moves the others.
    Fiber fiber(grid.RemoveAndWaitForAnimations(
        "d", {std::make_shared<Arrival>(), std::make_shared<Arrival>(0.25f)}));
    Frames(2);
    EXPECT_EQ(Seen(grid), "b -50, c -50, e 25, d 1000");
    Frames(5);
    EXPECT_EQ(Seen(grid), "b -50, c -50, d -25, e 0");
    EXPECT_TRUE(fiber.IsTerminated());

    // With an unknown id the routine ends without waiting for a frame.
    Fiber none(grid.RemoveAndWaitForAnimations("x", {std::make_shared<Arrival>()}));
    EXPECT_TRUE(none.IsTerminated());
}
