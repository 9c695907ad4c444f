#include "UIVirtualListPanel.h"

#include "foundation/collections/contains.h"
#include "foundation/log/log.h"

#include <cmath>

static constexpr LogCategory lists{"lists"};
static constexpr Vector3 farAway{0, -5000, 0};

void UIVirtualListPanel::Members(MemberList& m) {
    UIListPanel::Members(m);
    m("numberOfCellsInPool", numberOfCellsInPool);
    m("numberOfPreparedCells", numberOfPreparedCells);
}

void UIVirtualListPanel::InitializeList(const TemplatePath& cell, int totalNumberOfCells,
                                        IVirtualListDataProvider& provider) {
    totalCells_ = totalNumberOfCells;
    dataProvider_ = &provider;
    disableCellVisibility = true;  // cells are shown by their index instead
    activeCells_.clear();
    pool_.clear();
    BeginAdding();
    for (int i = 0; i < std::min(std::max(numberOfCellsInPool, 0), totalCells_); ++i) {
        Node* const made = cell.Copy(ScrollRoot());
        if (!made) break;
        auto* const element = made->Find<UIElement>();
        if (!element) {
            Log::Error(lists, "\"{0}\" can't be a cell: it has no UIElement", cell.Path());
            made->Destroy();
            break;
        }
        cellSize_ = element->Size();
        AddToContent(*element);
        ActivateCell(i, *made);
        pool_.push_back({i, *made});
    }
    EndAdding();
    SetTotalContentSize(TotalContentSize().x, cellSize_.y * float(totalCells_));
    SetScroll(startFromTop ? -TotalContentSize() : Vector2());
    for (const Cell& one : pool_) one.gameObject->position = farAway;
}

// Cell 0 is at the top.
void UIVirtualListPanel::ActivateCell(int index, Node& cell) const {
    dataProvider_->FillCellWithData(index, cell);
    const Vector2 size = UIElementExtensions::GetElementSize(cell);
    cell.position = {size.x / 2, size.y * float(totalCells_ - index) - size.y / 2};
    cell.SetActive(true);
}

void UIVirtualListPanel::OnUpdate() {
    UIListPanel::OnUpdate();
    if (!dataProvider_) return;
    const CellRange range = GetCellRange();
    UpdatePool(range);
    ActivateNewCells(range);
}

void UIVirtualListPanel::OnDisabled() {
    UIListPanel::OnDisabled();
    activeCells_.clear();
    pool_.clear();
}

UIVirtualListPanel::CellRange UIVirtualListPanel::GetCellRange() const {
    const float root = ScrollRoot().position.y, half = Size().y / 2;
    const auto cellsBelow = [&](float place) {
        return std::min(std::abs(int(std::nearbyint(place / cellSize_.y))), totalCells_);
    };
    return {
        std::clamp(totalCells_ - cellsBelow(root - half) - numberOfPreparedCells, 0, totalCells_),
        std::clamp(totalCells_ - cellsBelow(root + half) + numberOfPreparedCells, 0, totalCells_)};
}

void UIVirtualListPanel::UpdatePool(const CellRange& range) {
    const auto isInUse = [&](const Cell& one) {
        return one.index >= range.topIndex && one.index <= range.bottomIndex && one.gameObject &&
               one.gameObject->Active();
    };
    for (const Cell& one : activeCells_)
        if (one.gameObject && !isInUse(one)) pool_.push_back(one);
    std::erase_if(activeCells_, [&](const Cell& one) { return !isInUse(one); });
}

void UIVirtualListPanel::ActivateNewCells(const CellRange& range) {
    for (int index = range.topIndex; index < range.bottomIndex && !pool_.empty(); ++index) {
        if (Contains(activeCells_, index, &Cell::index)) continue;
        const Cell cell{index, pool_.front().gameObject};
        pool_.erase(pool_.begin());
        ActivateCell(index, *cell.gameObject);
        activeCells_.push_back(cell);
    }
}
