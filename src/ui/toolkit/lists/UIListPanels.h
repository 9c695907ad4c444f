// Scrolling panels that place their content themselves:
//
//   list.BeginAdding();
//   for (const Letter& letter : letters) list.AddToContent(MakeRow(letter));
//   list.EndAdding();
//
// Long lists are faster if their rows are inactive when they are added, and if
// PrepareOptimization() is called after EndAdding(). The index of a cell is its place among the
// cells below ScrollRoot.
#pragma once
#include "UIScrollablePanel.h"

struct ListPanelAnimationOptions {
    bool ScaleMovingItem = true;
    float ScaleAnimationDuration = 0.5f, TranslateAnimationDuration = 0.5f;  // seconds
    float AutoScrollDuration = 0.4f, PauseDuration = 0.2f;
    float MovingItemZ = -50;
    Curve ScaleCurve, TranslateCurve, AutoScrollCurve, ListContentTranslateCurve;
};

class UIListPanelBase : public UIScrollablePanel {
public:
    void Members(MemberList& m) override;

    float cellZPosition = 0;
    // Between neighbours. For room around all cells, set AutoContentSizePadding.
    float paddingAmount = 0;

    virtual void BeginAdding();
    virtual void AddToContent(UIElement& element) = 0;
    void EndAdding();

    void SetScrollToItem(int index);
    Routine AnimateScrollToItem(int index, float duration, Curve curve);
    Routine ForceUpdateCellVisibility(float duration);

    // Moves a cell while the others make room, in a list that runs from top to bottom. The cell is
    // the last child after that. If the routine is cut short, all cells jump to their final places.
    Routine AnimateCellToPosition(int from, int to, ListPanelAnimationOptions options);
    Routine AnimateCellToPosition(int from, int to, float scaleAnimationDuration,
                                  float translationAnimationDuration, Curve scaleCurve,
                                  Curve translateCurve);

protected:
    void Adopt(UIElement& element);
    Vector3 elapsed;  // where the next cell starts

private:
    struct CellMove;
    Vector2 OffsetOf(int index) const;
    std::shared_ptr<CellMove> PlanMove(int from, int to, const ListPanelAnimationOptions& options);
    static Routine Move(std::shared_ptr<CellMove> move);
    static Routine MakeRoom(std::shared_ptr<CellMove> move);
    static Routine Travel(std::shared_ptr<CellMove> move);
};

// Cells in one row or column.
class UIListPanel : public UIListPanelBase {
public:
    void AddToContent(UIElement& element) override;
};

// A column of cells with different heights.
class UIVerticalListVariableHeightItems : public UIListPanelBase {
public:
    void AddToContent(UIElement& element) override { AddToContent(element, true); }
    void AddToContent(UIElement& element, bool doLayout);
};

// A grid of equal cells.
class UIGridPanel : public UIListPanelBase {
public:
    void Members(MemberList& m) override;

    int showNumColumns = 1, showNumRows = 1;  // this many fill the panel
    float paddingX = 0, paddingY = 0;

    void AddToContent(UIElement& element) override { items_.emplace_back(element); }
    void AddToContent(const std::vector<UIElement*>& elements);
    void ArrangeItems();
    void DestroyAllContent() override;

private:
    std::vector<Ref<UIElement>> items_;
};
