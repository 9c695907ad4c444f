// Combines all filters of a board. If there are none, closed cells take no part in gravity.
#pragma once
#include "IGravitySystem.h"
#include "board/model/Cell.h"

#include <algorithm>

class GravityCellFilters final : public IGravityCellsFilter {
public:
    void RegisterGravityCellsFilter(const IGravityCellsFilter& filter) {
        filters_.push_back(&filter);
    }

    bool CanCellBeUsedForGravity(const Cell* cell) const override {
        if (!cell) return false;
        if (filters_.empty()) return !cell->IsDisabled();
        return std::ranges::all_of(
            filters_, [cell](const auto* filter) { return filter->CanCellBeUsedForGravity(cell); });
    }

private:
    std::vector<const IGravityCellsFilter*> filters_;
};
