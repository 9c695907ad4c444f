/*
 * Scores a piece by the water around it, so that seekers prefer pieces whose removal lets water
 * flow. The scores come from the counts and marks in WaterCells and add up.
 */
#include "TargetEvaluatorWater.h"

#include "PhysicsPieces.h"
#include "PhysicsSystem.h"

void TargetEvaluatorWater::Members(MemberList& m) {
    m("belowWaterValue", belowWaterValue);
    m("neighbourWaterValue", neighbourWaterValue);
    m("waterCollectorBonus", waterCollectorBonus);
}

bool TargetEvaluatorWater::OnBoardStart(IGameBoard& board, const TargetEvaluatorsOfBoard&) {
    physicsSystem_ = board.GetSystem<PhysicsSystem>();
    // The evaluator reports false for boards without active physics, where there is no water grid
    // to read.
    return physicsSystem_ && physicsSystem_->IsActive();
}

int TargetEvaluatorWater::EvaluateTarget(const Piece& piece, const IGoalClassifier&, const Piece*,
                                         const Piece*) const {
    if (!physicsSystem_->IsActive() || !piece.Cell()) return 0;
    const Cell& cell = *piece.Cell();
    const WaterCells& water = physicsSystem_->WaterSimulation()->Grid();
    const Cell* const below = cell.GetNeighbor(Coord::Down, CellsFilter::OnlyEnabledCells);
    int value = water.HasNeighbourWater(cell.coord) ? neighbourWaterValue : 0;
    // With the default values, a piece below a cell with four drops gets 150 as a neighbour and
    // 500 here, 650 in all.
    if (water.IsCellOccupied(cell.coord + Coord::Up)) value += belowWaterValue;
    if (cell.HasComponentInAnyLayer<WaterCollector>()) value += waterCollectorBonus;
    if (below && below->HasComponentInAnyLayer<WaterPipe>()) value += waterCollectorBonus;
    return value;
}
