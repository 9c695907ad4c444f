// What the grid knows of the water in it: how much there is, and whether it would let a piece fall
// in.
#pragma once
#include "board/model/PerCell.h"

class PhysicsCells;
struct PhysicsThemeSetup;

class WaterCells {
public:
    WaterCells(const PhysicsCells& walls, const PhysicsThemeSetup& setup);

    // In each tick: all is counted anew. Resistance stays, and only ever decays by itself.
    void StartCounting();
    void Hold(Coord at);  // water is about to come there
    void MarkOccupied(Coord at) { occupiedCells_.Set(at, true); }
    void CountParticle(Coord at, bool resists);
    void UpdateResistances();

    int WaterCount(Coord at) const { return waterCountByCell_.Get(at); }
    float WaterResistance(Coord at) const { return waterPieceResistance_.Get(at); }
    void SetWaterResistance(Coord at, float value) { waterPieceResistance_.Set(at, value); }
    bool IsCellOccupied(Coord at) const { return occupiedCells_.Get(at); }  // by water, or soon
    bool HasNeighbourWater(Coord at) const { return hasNeighbourWater_.Get(at); }
    void TrySetHasNeighbourWater(Coord at, bool value) { hasNeighbourWater_.Set(at, value); }
    bool IsGivingWay() const { return isGivingWay_; }  // somewhere a piece may soon fall in

    bool HasEnoughWaterToBlockPieces(Coord cell);

    // The nearest cell with water that isn't higher. Whoever asks is expected to send some there:
    // it counts from now on.
    bool FindDisplacementTarget(Coord fromCell, Coord& target);

private:
    float NextResistance(Coord at) const;

    const PhysicsCells& walls_;
    const PhysicsThemeSetup& setup_;
    PerCell<bool> occupiedCells_, hasNeighbourWater_, isHeld_;
    PerCell<int> waterCountByCell_;
    PerCell<float> waterPieceResistance_;  // 0 to 1
    bool isGivingWay_ = false;
};
