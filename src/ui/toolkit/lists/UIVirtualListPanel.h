// A list of any length that reuses a few cells: when one is needed elsewhere, it's filled again.
#pragma once
#include "UIListPanels.h"
#include "engine/node/template_path.h"

struct IVirtualListDataProvider {
    virtual ~IVirtualListDataProvider() = default;
    virtual void FillCellWithData(int index, Node& cell) = 0;
};

class UIVirtualListPanel : public UIListPanel {
public:
    void Members(MemberList& m) override;
    void OnUpdate() override;
    void OnDisabled() override;

    // Must be enough for the visible cells and the prepared ones at both ends. Otherwise, the
    // lowest rows stay empty.
    int numberOfCellsInPool = 30;
    int numberOfPreparedCells = 5;  // beyond each end of the visible part

    // The provider must exist as long as the panel is enabled. Call this again if the panel was
    // disabled in the meantime, because it's empty after that.
    void InitializeList(const TemplatePath& cell, int totalNumberOfCells,
                        IVirtualListDataProvider& provider);

private:
    struct Cell {
        int index;
        Ref<Node> gameObject;
    };
    struct CellRange {
        int topIndex, bottomIndex;
    };
    CellRange GetCellRange() const;
    void UpdatePool(const CellRange& range);
    void ActivateNewCells(const CellRange& range);
    void ActivateCell(int index, Node& cell) const;

    std::vector<Cell> activeCells_, pool_;
    int totalCells_ = 0;
    IVirtualListDataProvider* dataProvider_ = nullptr;
    Vector2 cellSize_{1, 1};
};
