/*
 * Fills lists and grids with cells, scrolls to a cell and animates a cell to another place. Lists
 * are built between BeginAdding and EndAdding, with elapsed holding where the next cell starts; a
 * grid places all its items together in ArrangeItems. For a moving cell, PlanMove computes all
 * final positions first, Move plays the animation in steps, and CellMove::Finish puts everything
 * in its final place when the routine ends. The cells may be destroyed while this runs, so the
 * plan holds them by Ref.
 */
#include "UIListPanels.h"

#include "foundation/fibers/fiber_animation.h"
#include "foundation/fibers/fiber_helper.h"
#include "foundation/text/format.h"
#include "foundation/time/clock.h"

#include <stdexcept>

void UIListPanelBase::Members(MemberList& m) {
    UIScrollablePanel::Members(m);
    m("cellZPosition", cellZPosition);
    m("paddingAmount", paddingAmount);
}

// ---------------------------------------------------------------- building
void UIListPanelBase::BeginAdding() {
    // Cells follow one another along a single axis, so Both can't be used here.
    if (scrollAxis == ScrollAxis::Both) scrollAxis = ScrollAxis::Vertical;
    DestroyAllContent();
    elapsed = {};
}

// The layer goes to the cell's children as well, so that all of it is on the list's layer.
void UIListPanelBase::Adopt(UIElement& element) {
    element.Owner().SetParent(ScrollRoot());
    element.SetSizeFlags(UIAutoSizing::LeftAnchor | UIAutoSizing::RightAnchor);
    element.Owner().SetLayerRecursively(Owner().layer);
}

void UIListPanelBase::EndAdding() {
    // Has to come before SetScroll, which needs the new content size.
    CalculateContentSize();
    SetScroll(startFromTop ? -TotalContentSize() : Vector2());
}

static void GiveSize(UIElement& element, Vector2 size) {
    // Skips the layout if the size is already right.
    if (element.Size() != size) element.SetSizeAndDoLayout(size);
}

void UIListPanel::AddToContent(UIElement& element) {
    Adopt(element);
    // In a row, the cell keeps its width and takes the list's height; in a column, it's the other
    // way round.
    const bool isRow = scrollAxis == ScrollAxis::Horizontal;
    GiveSize(element,
             isRow ? Vector2{element.Size().x, Size().y} : Vector2{Size().x, element.Size().y});
    // Read again, because the layout may have changed it. Positions are centres: in a row with
    // cells 100 wide and a padding of 10, they are at 50 and 160.
    const Vector2 size = element.Size();
    element.Owner().position = elapsed + Vector3(size / 2, cellZPosition);
    if (isRow)
        elapsed.x += size.x + paddingAmount;
    else
        elapsed.y += (startFromTop ? -1 : 1) * (size.y + paddingAmount);
}

void UIVerticalListVariableHeightItems::AddToContent(UIElement& element, bool doLayout) {
    Adopt(element);
    if (doLayout) GiveSize(element, {Size().x, element.Size().y});
    const Vector2 size = element.Size();
    // Half the height also follows the direction, so cells of different heights don't overlap.
    // From the top, with heights 100 and 60 and a padding of 10, the centres are at -50 and -140.
    const float way = startFromTop ? -1.0f : 1.0f;
    element.Owner().position = {size.x / 2, elapsed.y + way * size.y / 2, cellZPosition};
    elapsed = {size.x / 2, elapsed.y + way * (size.y + paddingAmount), cellZPosition};
}

// ---------------------------------------------------------------- scrolling to a cell
Vector2 UIListPanelBase::OffsetOf(int index) const {
    // The offset is the negated position of the cell: one at y -300 gives 300. In an empty list,
    // any index throws.
    const std::vector<UIElement*> cells = Cells();
    if (index < 0 || index >= std::ssize(cells))
        throw std::out_of_range(
            Format("Trying to scroll to a cell that doesn't exist. Index: {0}", index));
    return -cells[std::size_t(index)]->LocalPosition();
}

void UIListPanelBase::SetScrollToItem(int index) { SetScroll(OffsetOf(index)); }

Routine UIListPanelBase::AnimateScrollToItem(int index, float duration, Curve curve) {
    // The goal is computed once, so it doesn't follow a cell that moves during the animation.
    SetScrollAnimated(OffsetOf(index), duration, std::move(curve));
    co_yield WaitForScrollAnimation();
}

Routine UIListPanelBase::ForceUpdateCellVisibility(float duration) {
    // Runs beside MakeRoom, whose shifts take cells in and out of view. The Ref ends the loop if
    // the panel is destroyed between two steps.
    for (const Ref<UIListPanelBase> panel = *this; panel && duration > 0;
         duration -= frameClock.step) {
        panel->UpdateCellVisibility(false);
        co_yield NextStep;
    }
}

// ---------------------------------------------------------------- moving a cell
// Everything that is needed to finish the move at any time.
struct UIListPanelBase::CellMove {
    struct Step {
        Ref<Node> cell;
        Vector3 from, to;  // relative to ScrollRoot
    };
    Ref<UIListPanelBase> panel;
    Ref<UIElement> moving, target;
    int from, to;
    Vector3 targetPosition;  // where it ends, relative to ScrollRoot
    std::vector<Step> otherCells;
    ListPanelAnimationOptions options;
    // Whether the panel had its index when the move was planned. Finish then prepares it again,
    // since Move invalidates it.
    bool hadIndex;

    // Goes from 0 to 1. The part isn't clamped, so a curve may overshoot.
    void ShiftOthers(float part) const {
        for (const Step& one : otherCells)
            if (one.cell) one.cell->position = LerpNoClamp(one.from, one.to, part);
    }

    // Sets final values instead of continuing from the current ones, so it gives the same result
    // wherever the animation stopped. The count it lowers was raised in AnimateCellToPosition.
    void Finish() const {
        if (!panel) return;
        --panel->movesOfCells_;
        ShiftOthers(1);
        if (moving) {
            Node& node = moving->Owner();
            // Move has put the cell under the panel itself, and targetPosition is relative to
            // ScrollRoot, so the parent is set first.
            node.SetParent(panel->ScrollRoot());
            node.position = targetPosition;
            if (options.ScaleMovingItem) node.scale = {1, 1, 1};
        }
        panel->UpdateCellVisibility(true);
        if (hadIndex) panel->PrepareOptimization();
    }
};

// The cells in between make room for the moving one. Its outer edge ends where the target's outer
// edge was, even if their heights differ.
std::shared_ptr<UIListPanelBase::CellMove> UIListPanelBase::PlanMove(
    int from, int to, const ListPanelAnimationOptions& options) {
    const std::vector<UIElement*> cells = Cells();
    const int count = int(cells.size());
    if (from < 0 || to < 0 || from >= count || to >= count)
        throw std::out_of_range(
            Format("Trying to animate a cell that doesn't exist. From: {0} to: {1}", from, to));
    UIElement &moving = *cells[std::size_t(from)], &target = *cells[std::size_t(to)];
    // Cells with a higher index are taken to lie lower. Moving to a higher index therefore shifts
    // the cells in between up, and moving to a lower one shifts them down.
    const float way = from < to ? 1.0f : -1.0f;
    auto move = std::make_shared<CellMove>(CellMove{
        *this, moving, target, from, to, target.Owner().position, {}, options, HasIndex()});
    // A moving cell 100 high and a target 60 high at y -300, whose lower edge is at -330: the cell
    // ends at -300 + 20 = -280, with its lower edge at -330 too.
    move->targetPosition.y += way * (moving.Size().y - target.Size().y) / 2;
    const Vector3 room{0, way * (moving.Size().y + paddingAmount), 0};
    // Includes the target, which makes room as well, but not the moving cell.
    for (int i = std::min(from, to); i <= std::max(from, to); ++i)
        if (Node& cell = cells[std::size_t(i)]->Owner(); i != from)
            move->otherCells.push_back({cell, cell.position, cell.position + room});
    return move;
}

Routine UIListPanelBase::AnimateCellToPosition(int from, int to,
                                               ListPanelAnimationOptions options) {
    // Planned before the test for equal indices, so a wrong index throws in that case too.
    const std::shared_ptr<CellMove> move = PlanMove(from, to, options);
    if (from == to) co_return;
    // Raised after the early return, because nothing would lower it there. From here on, Finish
    // does.
    ++movesOfCells_;
    co_yield OnExit([move] { move->Finish(); });
    // Stops the animation as soon as the panel or the cell is gone, or the panel no longer runs.
    co_yield FiberHelper::RunWhile(
        Move(move), [move] { return move->panel && move->moving && move->panel->Running(); });
}

Routine UIListPanelBase::AnimateCellToPosition(int from, int to, float scaleAnimationDuration,
                                               float translationAnimationDuration, Curve scaleCurve,
                                               Curve translateCurve) {
    return AnimateCellToPosition(from, to,
                                 {.ScaleAnimationDuration = scaleAnimationDuration,
                                  .TranslateAnimationDuration = translationAnimationDuration,
                                  .ScaleCurve = std::move(scaleCurve),
                                  .TranslateCurve = std::move(translateCurve)});
}

static Routine ScaleTo(Ref<Node> node, Vector3 to, float seconds, Curve curve) {
    // The starting scale is taken now, and the Ref lets the animation run on harmlessly if the
    // node is destroyed.
    return FiberAnimation::Animate(seconds, std::move(curve),
                                   [node, from = node->scale, to](float part) {
                                       if (node) node->scale = LerpNoClamp(from, to, part);
                                   });
}

// While it moves, the cell is in front of the list, and isn't one of its cells.
Routine UIListPanelBase::Move(std::shared_ptr<CellMove> move) {
    const ListPanelAnimationOptions& options = move->options;
    // Scrolls first, so that the cell is in view when it's lifted.
    if (!move->panel->IsCellVisible(*move->moving))
        co_yield move->panel->AnimateScrollToItem(move->from, options.AutoScrollDuration,
                                                  options.AutoScrollCurve);
    move->panel->InvalidateOptimization();  // the cells are about to move
    Node& node = move->moving->Owner();
    // Noted before the cells shift, which could bring the target into view or out of it.
    const bool targetWasHidden = !move->panel->IsCellVisible(*move->target);
    // Keeping the world transform leaves the cell where it is, although its position is now
    // relative to the panel and no longer scrolls with the content.
    node.SetParent(move->panel->Owner(), KeepWorldTransform::Yes);
    node.position.z = options.MovingItemZ;
    if (options.ScaleMovingItem) {
        // Grows from 1 to 1.2, for example; the last step returns it to 1.
        co_yield ScaleTo(node, node.scale + Vector3{0.2f, 0.2f, 0.2f},
                         options.ScaleAnimationDuration, options.ScaleCurve);
        co_yield FiberHelper::Wait(options.PauseDuration);
    }
    co_yield FiberHelper::RunParallel({MakeRoom(move), move->panel->ForceUpdateCellVisibility(
                                                           options.TranslateAnimationDuration)});
    co_yield FiberHelper::Wait(options.PauseDuration);
    // The moving cell is missing from Cells() now, so the last index would be out of range. With 5
    // cells and a move to 4, indices 0 to 3 are left, and this scrolls to 3.
    if (targetWasHidden)
        co_yield move->panel->AnimateScrollToItem(
            std::max(move->to - 1, 0), options.AutoScrollDuration, options.AutoScrollCurve);
    co_yield Travel(move);
    co_yield FiberHelper::Wait(options.PauseDuration);
    if (options.ScaleMovingItem)
        co_yield ScaleTo(node, {1, 1, 1}, options.ScaleAnimationDuration, options.ScaleCurve);
}

Routine UIListPanelBase::MakeRoom(std::shared_ptr<CellMove> move) {
    return FiberAnimation::Animate(move->options.TranslateAnimationDuration,
                                   move->options.ListContentTranslateCurve,
                                   [move](float part) { move->ShiftOthers(part); });
}

// The goal is updated in each frame, because the player may scroll.
Routine UIListPanelBase::Travel(std::shared_ptr<CellMove> move) {
    const Vector3 from = move->moving->Owner().position;
    return FiberAnimation::Animate(
        move->options.TranslateAnimationDuration, move->options.TranslateCurve,
        [move, from](float part) {
            // Converts the goal from ScrollRoot to the panel, the cell's present parent. With
            // ScrollRoot at y 200 and a target of -280, it's -80. The z value stays out of it, so
            // the cell remains in front.
            const Vector3 to = move->panel->ScrollRoot().position + move->targetPosition;
            move->moving->SetLocalPosition(LerpNoClamp(Vector2(from), Vector2(to), part));
        });
}

// ---------------------------------------------------------------- grids
void UIGridPanel::Members(MemberList& m) {
    UIListPanelBase::Members(m);
    m("showNumColumns", showNumColumns, AtLeast(1));
    m("showNumRows", showNumRows, AtLeast(1));
    m("paddingX", paddingX);
    m("paddingY", paddingY);
}

void UIGridPanel::AddToContent(const std::vector<UIElement*>& elements) {
    for (UIElement* const element : elements) AddToContent(*element);
}

void UIGridPanel::ArrangeItems() {
    // Items destroyed since the last time leave no gaps in the grid.
    std::erase_if(items_, [](const auto& item) { return !item; });
    if (items_.empty()) return;
    // The limit in Members doesn't cover values set in code, and 0 would be a division by zero.
    const int columns = std::max(showNumColumns, 1), rows = std::max(showNumRows, 1);
    const Vector2 gap{paddingX, paddingY}, counts{float(columns), float(rows)};
    // The gaps are shared out among the cells, so that the shown counts fill the panel exactly. A
    // width of 430 with 4 columns and a gap of 10 gives 430 / 4 - 10 * 3 / 4 = 100.
    const Vector2 cell{
        Size().x / counts.x - gap.x * (counts.x - 1) / counts.x,
        Size().y / counts.y - gap.y * (counts.y - 1) / counts.y,
    };
    const bool isVertical = scrollAxis == ScrollAxis::Vertical;
    const float way = isVertical && startFromTop ? -1.0f : 1.0f;
    for (int i = 0; i < std::ssize(items_); ++i) {
        UIElement& item = *items_[std::size_t(i)];
        // Vertical grids fill row by row, others column by column. Item 5 is in column 1, row 1 of
        // a vertical grid with 4 columns, and in column 1, row 2 of a horizontal one with 3 rows.
        // Further items lie beyond the panel and are reached by scrolling.
        const int column = isVertical ? i % columns : i / rows;
        const int row = isVertical ? i / columns : i % rows;
        Node& node = item.Owner();
        node.SetActive(true);
        node.SetParent(ScrollRoot());
        node.SetLayerRecursively(Owner().layer);
        GiveSize(item, cell);
        node.scale = {1, 1, 1};
        node.position = {cell.x / 2 + float(column) * (cell.x + gap.x),
                         way * (cell.y / 2 + float(row) * (cell.y + gap.y))};
    }
    CalculateContentSize();
}

void UIGridPanel::DestroyAllContent() {
    UIListPanelBase::DestroyAllContent();
    // The items have just been destroyed, so their references go too.
    items_.clear();
}
