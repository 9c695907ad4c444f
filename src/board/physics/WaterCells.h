// How much water is in each cell, and whether it would let a piece fall in.
#pragma once
#include "board/model/PerCell.h"

class PhysicsCells;
struct PhysicsThemeSetup;

class WaterCells {
public:
    WaterCells(const PhysicsCells& walls, const PhysicsThemeSetup& setup);

    // Resets all counts, because each tick counts the drops again. Resistances are kept.
    void StartCounting();
    void Hold(Coord at);  // water is flowing in, or is about to
    void MarkOccupied(Coord at) { occupiedCells_.Set(at, true); }
    void CountParticle(Coord at, bool resists);
    void UpdateResistances();

    int WaterCount(Coord at) const { return waterCountByCell_.Get(at); }
    float WaterResistance(Coord at) const { return waterPieceResistance_.Get(at); }
    void SetWaterResistance(Coord at, float value) { waterPieceResistance_.Set(at, value); }
    bool IsCellOccupied(Coord at) const { return occupiedCells_.Get(at); }  // by water, now or soon
    bool HasNeighbourWater(Coord at) const { return hasNeighbourWater_.Get(at); }
    void TrySetHasNeighbourWater(Coord at, bool value) { hasNeighbourWater_.Set(at, value); }
    // True if the water is giving way in some cell, so that pieces may soon fall into it.
    bool IsResistanceFalling() const { return isResistanceFalling_; }

    bool HasEnoughWaterToBlockPieces(Coord cell);

    // Finds the nearest cell with water that isn't higher than fromCell. If there is none, and the
    // setup allows it, looks higher up. Adds one drop to the count of the cell it finds, or of
    // fromCell if it finds none. HasEnoughWaterToBlockPieces does so too. That's harmless, because
    // until the next tick counts the drops again, it only matters whether a cell has any.
    bool FindDisplacementTarget(Coord fromCell, Coord& target);

private:
    float NextResistance(Coord at) const;

    const PhysicsCells& walls_;
    const PhysicsThemeSetup& setup_;
    PerCell<bool> occupiedCells_, hasNeighbourWater_, isHeld_;
    PerCell<int> waterCountByCell_;
    PerCell<float> waterPieceResistance_;  // 0 to 1
    bool isResistanceFalling_ = false;
};
