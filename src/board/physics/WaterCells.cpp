/*
 * Tracks the water in each cell and decides whether it holds up falling pieces. In each tick,
 * StartCounting clears the counts and marks, Hold and CountParticle fill them again, and
 * UpdateResistances then moves each resistance on from its previous value.
 */
#include "WaterCells.h"

#include "PhysicsCells.h"
#include "PhysicsSettings.h"
#include "board/systems/BoardTime.h"

#include <algorithm>

WaterCells::WaterCells(const PhysicsCells& walls, const PhysicsThemeSetup& setup)
    : walls_(walls), setup_(setup), waterPieceResistance_(walls.Grid()) {
    StartCounting();
}

void WaterCells::StartCounting() {
    const Cells& cells = walls_.Grid();
    for (PerCell<bool>* const marks : {&occupiedCells_, &hasNeighbourWater_, &isHeld_}) {
        marks->Fit(cells);
        std::fill(marks->begin(), marks->end(), false);
    }
    waterCountByCell_.Fit(cells);
    std::ranges::fill(waterCountByCell_, 0);
    // Only fitted, not filled, since resistance builds up and wears off over many ticks.
    waterPieceResistance_.Fit(cells);
}

void WaterCells::Hold(Coord at) {
    MarkOccupied(at);
    SetWaterResistance(at, 1);
    isHeld_.Set(at, true);
}

void WaterCells::CountParticle(Coord at, bool resists) {
    constexpr int muchWater = 4;
    MarkOccupied(at);
    const int count = WaterCount(at) + 1;
    waterCountByCell_.Set(at, count);
    if (resists) Hold(at);
    // From the fourth drop on, the cells beside and below are marked, but not the one above.
    if (count < muchWater) return;
    for (const Coord side : {Coord::Right, Coord::Left, Coord::Down})
        TrySetHasNeighbourWater(at + side, true);
}

// Resistance also decreases in cells without water.
float WaterCells::NextResistance(Coord at) const {
    const int count = WaterCount(at), most = setup_.minWaterBeforeCrush;
    const float before = WaterResistance(at);
    // Without crushing, resistance never wears off while there is water; it ends once the cell is
    // empty and not held.
    if (!setup_.enablePiecesCrushingWater) return count > 0 || isHeld_.Get(at) ? before : 0;
    if (count > most) return 1;
    const float perDrop = most > 0 ? setup_.particleCrushResistance / float(most) : 0;
    // With the defaults, each drop adds 1.5 / 4 = 0.375 a second and the piece takes away 2. Four
    // drops lose 0.5 a second, so full resistance lasts two seconds; five drops return 1 above.
    const float change =
        (perDrop * float(count) - setup_.pieceCrushWaterPower) * BoardTime::DeltaTime();
    return std::clamp(before + change, 0.0f, 1.0f);
}

void WaterCells::UpdateResistances() {
    isResistanceFalling_ = false;
    const Cells& cells = walls_.Grid();
    for (int y = 0; y < cells.Rows(); ++y)
        for (int x = 0; x < cells.Columns(); ++x) {
            const Coord at{x, y};
            const float now = NextResistance(at);
            // Held cells don't count as giving way, because Hold sets them back to 1 whenever it
            // is called again.
            if (now < WaterResistance(at) && !isHeld_.Get(at)) isResistanceFalling_ = true;
            SetWaterResistance(at, now);
        }
}

bool WaterCells::HasEnoughWaterToBlockPieces(Coord cell) {
    if (WaterResistance(cell) > 0) return true;
    Coord target;
    // Water that has given way still blocks if it has nowhere to go. The search comes last because
    // it changes a count.
    return WaterCount(cell) > 0 && !FindDisplacementTarget(cell, target);
}

bool WaterCells::FindDisplacementTarget(Coord fromCell, Coord& target) {
    target = fromCell;
    bool found = false, foundHigher = false;
    float distance = 0;
    for (const Cell& cell : walls_.Grid().Iterate(CellsFilter::OnlyEnabledCells)) {
        const Coord at = cell.coord;
        if (at == fromCell || WaterCount(at) < 1 || walls_.CellIsOccupied(at)) continue;
        const bool isHigher = at.y > fromCell.y;
        if (isHigher && (!setup_.allowUpwardsDisplacement || (found && !foundHigher))) continue;
        const float way = (at - fromCell).Magnitude();
        // On equal distance the first cell found stays. A cell that isn't higher replaces a higher
        // one even if it is farther away, for example 3 cells to the side instead of 1 above.
        if (found && way >= distance && isHigher == foundHigher) continue;
        target = at;
        distance = way;
        found = true;
        foundHigher = isHigher;
    }
    waterCountByCell_.Set(target, WaterCount(target) + 1);
    return found;
}
