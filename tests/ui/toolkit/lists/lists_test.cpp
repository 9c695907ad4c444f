#include "../input/touch_screen.h"
#include "foundation/fibers/fiber.h"
#include "ui/toolkit/lists/UIPickerPanel.h"
#include "ui/toolkit/lists/UIVirtualListPanel.h"

#include <cmath>

TEST(Overlaps, TellEachItemThatCrossesAnEdge) {
    std::string told;
    const ThresholdChecker<int>::DidChange tell = [&](const int& item, bool isInside) {
        told += (isInside ? " +" : " -") + std::to_string(item);
    };
    ThresholdChecker<int> checker({20, 0, 10}, false, [](const int& item) { return float(item); });
    const auto settle = [&](float threshold) {
        while (checker.Check(threshold, tell)) {
        }
        return std::exchange(told, {});
    };
    EXPECT_EQ(settle(15), " +0 +10");
    EXPECT_EQ(settle(10), "") << "exactly on the threshold, it keeps its state";
    EXPECT_EQ(settle(5), " -10");
    EXPECT_EQ(settle(10), "");

    Overlap1DChecker<int> spans({0, 10, 20},
                                [](const int& from) { return Vector2{float(from), from + 5.0f}; });
    int inside = 0;
    while (spans.Check({7, 18}, [&](const int& from, bool isIn) { inside = isIn ? from : inside; }))
        continue;
    EXPECT_EQ(inside, 10);

    Overlap2DChecker<int> cells({0, 10, 20, 30, 40},
                                [](const int& y) { return Rect{0, float(y), 10, 10}; });
    const auto ignore = [](const int&, bool) {};
    cells.Check({0, 0, 10, 20}, ignore);
    cells.StartJump();
    cells.Check({0, 12, 10, 17}, [&](const int& y, bool isInside) { tell(y, isInside); });
    EXPECT_EQ(told, "");
    cells.EndJump(tell);
    EXPECT_EQ(told, " -0 +20");
}

struct Lists : TouchScreen {
    // Rows 100 high and 10 apart, in a window of 200 × 200.
    UIListPanel& Fill(int rows, bool startFromTop = true) {
        list.scrollAxis = UIScrollAxis::Vertical;
        list.startFromTop = startFromTop;
        list.paddingAmount = 10;
        list.BeginAdding();
        for (int i = 0; i < rows; ++i)
            list.AddToContent(*Add(std::to_string(i), {}, {200, 100}).Owner().Find<UIElement>());
        list.EndAdding();
        return list;
    }
    // The visible cells from top to bottom, with the heights of their middles.
    std::string Seen() const {
        std::vector<UIElement*> cells = list.Cells();
        std::ranges::sort(cells, {}, [](const UIElement* one) { return -one->LocalPosition().y; });
        std::string seen;
        for (const UIElement* const one : cells)
            if (one->Owner().Active())
                seen += one->Owner().name + ":" +
                        std::to_string(int(
                            std::lround(one->LocalPosition().y + list.actualScrollOffset().y))) +
                        " ";
        return seen;
    }
    UICamera& camera = AddCamera(20);
    UIListPanel& list = Add<UIListPanel>("list", {}, {200, 200});
};

TEST_F(Lists, BeginAtTheTopOrAtTheBottom) {
    camera.useTouch = false;
    Fill(3);
    EXPECT_EQ(list.TotalContentSize(), Vector2(200, 320));
    EXPECT_EQ(list.actualScrollOffset(), Vector2(-100, -220));
    EXPECT_EQ(Seen(), "0:50 1:-60 ");
    Fill(3, false);
    EXPECT_EQ(Seen(), "1:60 0:-50 ");
    Fill(1);
    EXPECT_EQ(Seen(), "0:50 ");
    Fill(1, false);
    EXPECT_EQ(Seen(), "0:-50 ");
    Fill(0);
    EXPECT_EQ(list.TotalContentSize(), Vector2());
}

TEST_F(Lists, DragThresholdGrowsWithTheResolution) {
    screenSize = {2000, 2000};
    Fill(30);
    const Vector2 onList{500, 500};  // Point() adds 500: the middle of this screen
    for (const auto& [pixels, isDrag] : {std::pair(18.0f, false), std::pair(22.0f, true)}) {
        Press(onList);
        Point(onList + Vector2(0, pixels));
        Frame();
        EXPECT_EQ(list.IsDragging(), isDrag) << pixels;
        Release(onList);
    }
}

TEST_F(Lists, FollowDragsAndPassOnTaps) {
    camera.useTouch = false;
    Fill(30);
    Tap({0, 50});
    EXPECT_EQ(TakeLog(), "0.click");
    Press({0, -50});
    Point({0, -20});
    Frame();
    EXPECT_TRUE(list.IsDragging());
    for (const float y : {0.0f, 20.0f, 40.0f}) {
        Point({0, y});
        Frame();
    }
    const float speed = list.Speed().y;
    Frame();
    EXPECT_EQ(list.Speed().y, speed) << "the release may arrive a frame after the last move";
    Release({0, 60});
    EXPECT_EQ(TakeLog(), "") << "a drag isn't a tap";
    EXPECT_GT(list.Speed().y, 0);
    list.PrepareOptimization();
    frameClock.step = 1 / 60.0f;
    Frame(600);
    EXPECT_LT(list.Speed().y, 0.1f);
    EXPECT_EQ(Seen().find("0:"), std::string::npos);
    Press({0, 0});
    Point({0, -90});
    Frame();
    UICamera::DisableInput();
    Release({0, -90});
    UICamera::EnableInput();
    Frame(2);
    EXPECT_FALSE(list.IsDragging());
}

TEST_F(Lists, GlideEquallyFarAtEveryFrameRate) {
    camera.useTouch = false;
    const auto glide = [&](float rate) {
        Fill(300);
        list.isMouseScrollable = true;
        list.mouseScrollSpeed = 30;
        list.OnScroll(1);
        frameClock.step = 1 / rate;
        const float start = list.actualScrollOffset().y;
        Frame(int(2 * rate));
        return list.actualScrollOffset().y - start;
    };
    const float usual = glide(60);
    EXPECT_GT(usual, 500);
    EXPECT_NEAR(glide(20), usual, usual * 0.05f);
    EXPECT_NEAR(glide(144), usual, usual * 0.05f);
}

TEST_F(Lists, MoveARowWhileTheOthersMakeRoom) {
    frameClock.step = 0.1f;
    const auto move = [&](int from, int to, int frames) {
        Fill(6);
        Fiber fiber(list.AnimateCellToPosition(from, to, {}));
        for (int i = 0; i < frames && !fiber.IsTerminated(); ++i) Frame();
        EXPECT_EQ(fiber.IsTerminated(), frames > 50);
        fiber.Terminate();
        list.SetScroll(-list.TotalContentSize());
        EXPECT_EQ(list.Cells().size(), 6u);
        EXPECT_EQ(list.Cells()[5]->Owner().scale, Vector3(1, 1, 1));
        return Seen();
    };
    EXPECT_EQ(move(4, 1, 200), "0:50 4:-60 ");
    EXPECT_EQ(move(0, 2, 200), "1:50 2:-60 ");
    for (const int cutOff : {1, 8, 12, 20}) EXPECT_EQ(move(4, 1, cutOff), "0:50 4:-60 ") << cutOff;
    EXPECT_THROW(const Fiber moving(list.AnimateCellToPosition(0, 9, {})), std::exception);
}

TEST_F(Lists, ASecondScrollEndsTheFirst) {
    Fill(30);
    frameClock.step = 0.1f;
    list.SetScrollAnimated({0, -100}, 1, {});
    Frame(2);
    list.SetScrollAnimated({0, -2000}, 0.5f, {});
    Frame(20);
    EXPECT_FALSE(list.IsAnimating());
    EXPECT_EQ(list.actualScrollOffset().y, -2000);
}

TEST_F(Lists, AJumpShowsOnlyWhatItReaches) {
    std::string told;
    Fill(30);
    list.PrepareOptimization();
    list.UpdateCellVisibility(false);
    list.OnCellVisibilityChanged = [&](UIElement& cell, bool isVisible) {
        told += (isVisible ? "+" : "-") + cell.Owner().name + " ";
    };
    list.JumpToTarget({0, 1000 - list.TotalContentSize().y});
    EXPECT_EQ(told, "-0 -1 +8 +9 ");
    list.SetContentOffset({0, 0});
    EXPECT_EQ(Seen(), "28:60 29:-50 ");
    told.clear();
    list.OnScroll(1);
    EXPECT_FALSE(list.MovesByItself()) << "this list doesn't follow the wheel";
    list.OnCellVisibilityChanged = {};  // also called when the list is destroyed
}

TEST_F(Lists, EndlessListsNeedElementsAsCells) {
    Templates templates([](const std::string&) { return "{}"; });
    struct : IVirtualListDataProvider {
        void FillCellWithData(int, Node&) override { ADD_FAILURE(); }
    } provider;
    auto& endless = Add<UIVirtualListPanel>("endless", {}, {200, 200});
    endless.InitializeList({"Row"}, 1000, provider);
    Frame(2);
}

TEST_F(Lists, GridsAndPickersPlaceTheirCells) {
    UIGridPanel& grid = Add<UIGridPanel>("grid", {}, {200, 300});
    grid.scrollAxis = UIScrollAxis::Vertical;
    grid.showNumColumns = 2;
    grid.showNumRows = 3;
    for (int i = 0; i < 4; ++i)
        grid.AddToContent(*Add(std::to_string(i), {}, {10, 10}).Owner().Find<UIElement>());
    grid.ArrangeItems();
    EXPECT_EQ(grid.Cells()[3]->GetRectInLocalPos(), Rect(100, 100, 100, 100));

    UIPickerPanel& picker = Add<UIPickerPanel>("picker", {}, {300, 100});
    picker.snapSize = 100;
    picker.SetTotalContentSize(500, 100);
    picker.SetSnapIndex(7, false);
    EXPECT_EQ(picker.actualScrollOffset().x, -450);
    Frame(20);
    EXPECT_EQ(picker.actualScrollOffset().x, -450) << "the last slot stays in the middle";
    EXPECT_FALSE(picker.MovesByItself());
    picker.SetSnapIndex(-3, false);
    EXPECT_EQ(picker.SnapIndex(), 0);
    picker.SetTotalContentSize(250, 100);
    picker.SetSnapIndex(9);
    EXPECT_EQ(picker.SnapIndex(), 1);

    UIPickerPanel& empty = Add<UIPickerPanel>("empty", {}, {300, 100});
    empty.snapSize = 100;
    Frame(60);
    EXPECT_FALSE(empty.MovesByItself());
}

TEST_F(Lists, MissingElementIsReported) {
    Node unborn("list");
    EXPECT_EQ(unborn.Add<UIListPanel>().FindError(), "there must be a UIElement on the same node");
    UIListPanel& bare = tree.CurrentScene().AddChild("bare").Add<UIListPanel>();
    bare.BeginAdding();
    bare.EndAdding();
    EXPECT_TRUE(bare.Running());
}
