// The layout grids for templates, for example
// HorizontalLayoutGrid: { maxSize: 160, padding: 24, animationDuration: 0.3 }
#pragma once
#include "ILayoutGrid.h"
#include "foundation/fibers/fiber_runner.h"
#include "foundation/values/curve.h"

// On an element of a grid: the grid uses the size of another node instead of the element's own.
class LayoutGridBoundsOverride : public Component {
public:
    void Members(MemberList& m) override;
    Vector2 GetBounds() const;

private:
    // Must be set for GetBounds, which uses it without a check.
    Ref<Node> rectTransform_;
};

// The common part of rows and columns, which differ only in axis_. Changes to the cells take
// effect at once, while animated movements need OnUpdate to go on.
class LayoutGrid : public Component, public ILayoutGrid {
public:
    void Members(MemberList& m) override;
    void OnCreated() override;
    // The runner is a manual one, so the movements advance only when it is stepped. This also lets
    // FinishAnimations run them to their end within a single call.
    void OnUpdate() override { runner_.Step(); }
    // Movements that haven't finished are dropped, and their elements stay where they are.
    void OnDestroyed() override { runner_.Terminate(); }

    void AddInstantly(Node& element, std::string id, AddToLayoutGridDirection to) override;
    void AddAndStartAnimate(std::vector<ElementWithAnimation> elements,
                            AddToLayoutGridDirection to) override;
    Routine AddAndWaitForAnimate(std::vector<ElementWithAnimation> elements,
                                 AddToLayoutGridDirection to) override;

    Node* RemoveInstantly(std::string_view id, bool reposition) override;
    Node* RemoveInstantly(Node& element, bool reposition) override;
    Node* RemoveAndStartAnimate(std::string_view id,
                                const ILayoutGridCellAnimation& customAnimation) override;
    Node* RemoveAndStartAnimate(Node& element,
                                const ILayoutGridCellAnimation& customAnimation) override;
    Routine RemoveAndWaitForAnimations(
        std::string id, std::vector<std::shared_ptr<ILayoutGridCellAnimation>> animations) override;
    Routine RemoveAndWaitForAnimations(
        Ref<Node> element,
        std::vector<std::shared_ptr<ILayoutGridCellAnimation>> animations) override;

    const LayoutGridCell* FindCellInfoFromId(std::string_view id) const override;
    void UpdateLayout() override;

protected:
    // Must be 0 or 1, because the size across the line is read at index 1 - axis.
    explicit LayoutGrid(int axis) : axis_(axis) {}

private:
    using CellPointer = std::shared_ptr<LayoutGridCell>;
    using Animations = std::vector<std::shared_ptr<ILayoutGridCellAnimation>>;

    // Makes the element a child of the grid and scales it to its cell, but doesn't move it there.
    CellPointer Insert(Node& element, std::string id, AddToLayoutGridDirection to);
    CellPointer Find(std::string_view id) const;
    CellPointer Find(const Ref<Node>& element) const;
    Node* TakeOut(const CellPointer& cell);  // null if cell is null
    Node* RemoveInstantly(const CellPointer& cell, bool reposition);
    Node* RemoveAndClose(const CellPointer& cell, float delay);
    // Key is a string or a reference to a node. The routine holds its own key and animations,
    // because it can go on after the call that made it has returned.
    template <class Key>
    static Routine RemoveAndWait(Ref<LayoutGrid> grid, Key key, Animations animations);
    static Routine AddAndWait(Ref<LayoutGrid> grid, std::vector<ElementWithAnimation> elements,
                              AddToLayoutGridDirection to);

    float CellSize() const;
    void ScaleElement(Node& element) const;
    void RecalculateCellPositions();
    void PlaceElements() const;
    void FinishAnimations();
    void AnimateToCellPosition(const CellPointer& cell, float delay);

    int axis_;  // 0: from left to right, 1: upwards
    float maxSize_ = 0, maxCellSizeMultiplier_ = 1, padding_ = 0;
    bool staysInside_ = false;
    float animationDuration_ = 0;
    bool overrideEaseInCurve_ = false;
    Curve animationCurve_;
    // In order along the axis. The pointers are shared with running movements, so change the cells
    // in place instead of replacing them.
    std::vector<CellPointer> cells_;
    FiberRunner runner_{FiberBucket::Manual};
};

struct HorizontalLayoutGrid : LayoutGrid {
    HorizontalLayoutGrid() : LayoutGrid(0) {}
};

// The first cell is the lowest, so Start adds an element below the others.
struct VerticalLayoutGrid : LayoutGrid {
    VerticalLayoutGrid() : LayoutGrid(1) {}
};
