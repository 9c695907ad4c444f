// Pieces only slide diagonally into cells that nothing can fill from above.
#pragma once
#include "IGravitySystem.h"

class Cells;
struct ISpawnerSystem;

class DiagonalGravityRules final : public IDiagonalGravityRules {
public:
    DiagonalGravityRules(const Cells& cells, const IGravityCellsFilter& cellsFilter,
                         const ISpawnerSystem& spawnerSystem)
        : cells_(cells), cellsFilter_(cellsFilter), spawnerSystem_(spawnerSystem) {}

    // A null target, as at the edge of the board, gives false.
    bool CanFallDiagonallyIntoCell(const Cell* target, const Cell& fallingFrom) const override;

private:
    // Leaves out whether the target is taken, which the public method checks first.
    bool CanCellBeUsedForDiagonalFallLogic(const Cell& target, const Cell& fallingFrom) const;

    // All three are only referenced, so they must outlive the rules.
    const Cells& cells_;
    const IGravityCellsFilter& cellsFilter_;
    const ISpawnerSystem& spawnerSystem_;
};

// With these rules, the destination searcher finds no diagonal falls, whatever the pieces allow.
struct DisabledDiagonalGravityRules final : IDiagonalGravityRules {
    bool CanFallDiagonallyIntoCell(const Cell*, const Cell&) const override { return false; }
};
