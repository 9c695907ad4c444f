/*
 * Lines up elements along one axis around the middle of the grid, and moves them when others come
 * or go. The cells hold the places where elements belong, and each change recalculates these at
 * once. The elements follow either immediately, through PlaceElements, or over time, through
 * routines in runner_. Those routines share the cells with the grid, so a running movement notices
 * when its cell gets a new place or loses its element.
 */
#include "LayoutGrid.h"

#include "engine/node/rectangle.h"
#include "foundation/fibers/fiber_animation.h"
#include "foundation/fibers/fiber_helper.h"
#include "foundation/records/members.h"
#include "foundation/time/clock.h"

#include <algorithm>

void LayoutGridBoundsOverride::Members(MemberList& m) { m("rectTransform", rectTransform_); }
Vector2 LayoutGridBoundsOverride::GetBounds() const {
    return rectTransform_->GetRectangle().Size();
}

void LayoutGrid::Members(MemberList& m) {
    m("maxSize", maxSize_, "Largest height of a cell in a row, or width in a column. 0: no limit");
    m("maxCellSizeMultiplier", maxCellSizeMultiplier_, "Distance between cells, in cell sizes");
    m("padding", padding_);
    m("staysInside", staysInside_, "Elements move closer together if there isn't room for all");
    m("animationDuration", animationDuration_);
    m("overrideEaseInCurve", overrideEaseInCurve_);
    m("animationCurve", animationCurve_);
}

// Puts the pivot into the middle without moving the grid, so it turns and scales about its middle.
static void CentrePivot(Node& node) {
    Placement placement = node.GetRectangle().GetPlacement();
    const Vector2 middle{0.5f, 0.5f};
    // The position is that of the pivot, so it has to move along with it. With a difference of 200
    // and a pivot of 0, it grows by 0.5 * 200 = 100. This needs the old pivot, so it comes before
    // the pivot is replaced.
    placement.position += (middle - placement.pivot) * placement.difference;
    placement.pivot = middle;
    node.GetRectangle().Write(placement);
}

void LayoutGrid::OnCreated() {
    CentrePivot(Owner());
    // A curve from the template counts only together with overrideEaseInCurve. Otherwise it is
    // replaced here.
    if (!overrideEaseInCurve_) animationCurve_ = Curve::EaseInOut(0, 0, 1, 1);
}

// ---------------------------------------------------------------- places and sizes
float LayoutGrid::CellSize() const {
    // The size across the line decides: the height of a row, the width of a column. A row that is
    // 200 high has cells of 160 if maxSize is 160, and cells of 200 if maxSize is 0.
    const float across = Owner().GetRectangle().Size()[1 - axis_];
    return maxSize_ > 0 ? std::min(across, maxSize_) : across;
}

void LayoutGrid::RecalculateCellPositions() {
    // The index of the middle, which is 1 for three cells and 0.5 for two. Without cells the
    // subtraction wraps around, but then the loop below doesn't run and nothing uses the result.
    const float middle = float(cells_.size() - 1) / 2;
    const float between = Owner().GetRectangle().Size()[axis_] - CellSize();
    // Three cells of 160 with a multiplier of 1 and a padding of 24 are 184 apart, at -184, 0 and
    // 184.
    float step = CellSize() * maxCellSizeMultiplier_ + padding_;
    // The outer cells may reach the edges but not cross them. If the grid in that example is 400
    // long, between is 240 and the step shrinks to 240 / 2 = 120, so the outer cells end at -200
    // and 200. A single cell has a middle of 0, which must not become a divisor.
    if (staysInside_ && middle > 0) step = std::min(step, between / (2 * middle));
    for (std::size_t i = 0; i < cells_.size(); ++i) {
        Vector2 place;
        place[axis_] = (float(i) - middle) * step;
        cells_[i]->position = place;
    }
}

void LayoutGrid::PlaceElements() const {
    for (const CellPointer& cell : cells_)
        if (cell->element) cell->element->position = cell->position;
}

// Multiplies the scale that the element already has.
void LayoutGrid::ScaleElement(Node& element) const {
    const auto* const bounds = element.Find<LayoutGridBoundsOverride>();
    const Vector2 size = bounds ? bounds->GetBounds() : element.GetRectangle().Size();
    const float length = size[1 - axis_];
    // An element 80 high gets twice its scale in a row with cells of 160. One without a size keeps
    // its scale, as there is nothing to divide by.
    if (length > 0) element.scale = element.scale * (CellSize() / length);
}

void LayoutGrid::UpdateLayout() {
    RecalculateCellPositions();
    for (const CellPointer& cell : cells_)
        if (cell->element) ScaleElement(*cell->element);
}

// ---------------------------------------------------------------- adding
LayoutGrid::CellPointer LayoutGrid::Insert(Node& element, std::string id,
                                           AddToLayoutGridDirection to) {
    // The size is read before the parent and the anchors change, because the size of a stretched
    // rectangle depends on both.
    const Rectangle* const rectangle = element.FindRectangle();
    const Vector2 middle{0.5f, 0.5f}, size = rectangle ? rectangle->Size() : Vector2();
    if (element.Parent() != &Owner()) element.SetParent(Owner());
    // Both anchors lie on the same point, so the difference is the whole size. That point is the
    // middle of the grid, from which the cells' positions are measured.
    element.AddRectangle().Write({.anchorLow = middle, .anchorHigh = middle, .difference = size});
    element.rotation = {};
    element.SetLayerRecursively(Owner().layer);

    // Center rounds down: with three cells the new one gets index 1, with four it gets index 2.
    const std::size_t index = to == AddToLayoutGridDirection::Start ? 0
                              : to == AddToLayoutGridDirection::End ? cells_.size()
                                                                    : cells_.size() / 2;
    const auto cell = std::make_shared<LayoutGridCell>(element, Vector3(), std::move(id));
    cells_.insert(cells_.begin() + std::ptrdiff_t(index), cell);
    // Must follow the insertion, because the number of cells decides all places. Only the cells
    // change here; moving the elements is up to the caller.
    RecalculateCellPositions();
    ScaleElement(element);
    return cell;
}

void LayoutGrid::AddInstantly(Node& element, std::string id, AddToLayoutGridDirection to) {
    Insert(element, std::move(id), to);
    PlaceElements();
}

// Keeps the animation alive as long as its routine runs.
static Routine AnimateCell(std::shared_ptr<ILayoutGridCellAnimation> animation,
                           std::shared_ptr<const LayoutGridCell> cell) {
    co_yield animation->Animate(std::move(cell));
}

void LayoutGrid::AddAndStartAnimate(std::vector<ElementWithAnimation> elements,
                                    AddToLayoutGridDirection to) {
    FinishAnimations();
    // Copied before the insertions, so that only the earlier cells get the standard movement. The
    // new ones have their own animations.
    std::vector<CellPointer> others = cells_;
    float delay = 0;
    for (ElementWithAnimation& added : elements) {
        // Elements that are added one by one at the start end up in reverse order: A and B become
        // B, A.
        const CellPointer cell = Insert(*added.element, std::move(added.elementId), to);
        // The longest delay counts for all the others. It has to be read before the next line
        // moves the animation away.
        delay = std::max(delay, added.animation->DelayOtherCellAnimations());
        runner_.Run(AnimateCell(std::move(added.animation), cell));
    }
    for (const CellPointer& cell : others) AnimateToCellPosition(cell, delay);
}

Routine LayoutGrid::AddAndWait(Ref<LayoutGrid> grid, std::vector<ElementWithAnimation> elements,
                               AddToLayoutGridDirection to) {
    // The wait covers everything in runner_, including movements that others start in the
    // meantime. The reference to the grid is tested after each step, so the routine ends when the
    // reference becomes empty.
    grid->AddAndStartAnimate(std::move(elements), to);
    while (grid && !grid->runner_.IsDone()) co_yield NextStep;
}

Routine LayoutGrid::AddAndWaitForAnimate(std::vector<ElementWithAnimation> elements,
                                         AddToLayoutGridDirection to) {
    return AddAndWait(*this, std::move(elements), to);
}

// Finishes everything that moves, with time steps of its own: this frame's step may be 0.
void LayoutGrid::FinishAnimations() {
    if (runner_.IsDone()) return;
    const FixedStepScope step(0.1f);
    // Allows for 1000 * 0.1 = 100 seconds of animation. Whatever still runs then is terminated,
    // and PlaceElements puts the elements into their cells in either case.
    for (int steps = 0; steps < 1000 && !runner_.IsDone(); ++steps) runner_.Step();
    runner_.Terminate();
    PlaceElements();
}

static Routine MoveToCell(std::shared_ptr<const LayoutGridCell> cell, Curve curve, float duration,
                          float delay) {
    co_yield FiberHelper::Wait(delay);
    if (!cell->element) co_return;
    // Read after the delay, so the movement starts from where the element is by then.
    const Vector3 from = cell->element->position;
    co_yield FiberAnimation::Animate(duration, std::move(curve), [=](float part) {
        // Reads the cell in each step: the movement heads for the newest place, and stops touching
        // an element that was taken out. A curve may go past 1, and 1.1 on the way from 0 to 100
        // gives 110.
        if (cell->element) cell->element->position = LerpNoClamp(from, cell->position, part);
    });
}

void LayoutGrid::AnimateToCellPosition(const CellPointer& cell, float delay) {
    runner_.Run(MoveToCell(cell, animationCurve_, animationDuration_, delay));
}

// ---------------------------------------------------------------- removing
LayoutGrid::CellPointer LayoutGrid::Find(std::string_view id) const {
    const auto found = std::ranges::find(cells_, id, &LayoutGridCell::elementId);
    return found == cells_.end() ? nullptr : *found;
}

LayoutGrid::CellPointer LayoutGrid::Find(const Ref<Node>& element) const {
    const auto found = std::ranges::find(cells_, element, &LayoutGridCell::element);
    return found == cells_.end() ? nullptr : *found;
}

const LayoutGridCell* LayoutGrid::FindCellInfoFromId(std::string_view id) const {
    // The pointer stays valid after the temporary is gone because the grid still holds the cell.
    // Don't keep it beyond the removal of the cell.
    return Find(id).get();
}

Node* LayoutGrid::TakeOut(const CellPointer& cell) {
    if (!cell) return nullptr;
    // The cell must not be a reference into cells_ itself, since erasing would change what it
    // refers to. The callers pass pointers of their own.
    std::erase(cells_, cell);
    RecalculateCellPositions();
    return std::exchange(cell->element, {}).Get();  // running animations no longer move it
}

Node* LayoutGrid::RemoveInstantly(const CellPointer& cell, bool reposition) {
    Node* const element = TakeOut(cell);
    // Without reposition the others stay where they are, although their cells already have new
    // places.
    if (cell && reposition) PlaceElements();
    return element;
}

Node* LayoutGrid::RemoveAndClose(const CellPointer& cell, float delay) {
    Node* const element = TakeOut(cell);
    if (cell)
        for (const CellPointer& other : cells_) AnimateToCellPosition(other, delay);
    return element;
}

template <class Key>
Routine LayoutGrid::RemoveAndWait(Ref<LayoutGrid> grid, Key key, Animations animations) {
    const CellPointer cell = grid->Find(key);
    if (!cell) co_return;
    // RemoveAndClose empties the element of the original cell, so the animations get a copy that
    // keeps the element and its last place.
    const auto removed = std::make_shared<LayoutGridCell>(*cell);
    float delay = 0;
    std::vector<Routine> routines;
    for (const auto& animation : animations) {
        delay = std::max(delay, animation->DelayOtherCellAnimations());
        routines.push_back(animation->Animate(removed));
    }
    // Comes after the loop, which finds the longest delay. The gap closes in runner_, so the wait
    // below covers only the animations of the removed element.
    grid->RemoveAndClose(cell, delay);
    co_yield FiberHelper::RunParallel(std::move(routines));
}

Node* LayoutGrid::RemoveInstantly(std::string_view id, bool reposition) {
    return RemoveInstantly(Find(id), reposition);
}
Node* LayoutGrid::RemoveInstantly(Node& element, bool reposition) {
    return RemoveInstantly(Find(element), reposition);
}
Node* LayoutGrid::RemoveAndStartAnimate(std::string_view id,
                                        const ILayoutGridCellAnimation& customAnimation) {
    return RemoveAndClose(Find(id), customAnimation.DelayOtherCellAnimations());
}
Node* LayoutGrid::RemoveAndStartAnimate(Node& element,
                                        const ILayoutGridCellAnimation& customAnimation) {
    return RemoveAndClose(Find(element), customAnimation.DelayOtherCellAnimations());
}
Routine LayoutGrid::RemoveAndWaitForAnimations(std::string id, Animations animations) {
    return RemoveAndWait(*this, std::move(id), std::move(animations));
}
Routine LayoutGrid::RemoveAndWaitForAnimations(Ref<Node> element, Animations animations) {
    return RemoveAndWait(*this, std::move(element), std::move(animations));
}
