// Takes the place of the GravitySystem on boards without gravity.
#pragma once
#include "GravityCellFilters.h"
#include "board/systems/ISystem.h"

// Answers like a board at rest: nothing falls and no cell is blocked. Requests to add filters,
// modifiers or timed blocks are dropped.
class DisabledGravitySystem final : public ISystem, public IGravitySystem {
public:
    bool AnyFalling() const override { return false; }
    const IGravityCellsFilter& GravityCellsFilter() const override { return noFilters_; }
    void RegisterGravityCellsFilter(const IGravityCellsFilter&) override {}
    ::GravityFallLogic* GravityFallLogic() override { return nullptr; }
    void BlockCellForSeconds(Coord, float) override {}
    bool IsCellOccupiedByFall(const Cell*) const override { return false; }
    bool IsCellGravityBlocked(const Cell*) const override { return false; }
    void AddGravityModifier(IGravityModifier&) override {}

private:
    // Stays empty because registering does nothing, so every cell that isn't disabled counts as
    // usable.
    GravityCellFilters noFilters_;
};
