// How power pieces come onto the board: merged from others, or out of a container.
#pragma once
#include "board/matching/MatchStates.h"
#include "board/power/PowerPieceContainer.h"
#include "board/view/board/BoardEffect.h"

// The effect moves with the new piece.
class VisualMergeSpawnBusyState : public VisualBusyState<MergeSpawnBusyState> {
public:
    void Members(MemberList& m) override;

private:
    Routine VisualizeBusyState(std::shared_ptr<MergeSpawnBusyState> state) override;

    std::string spawnEffect_;
};

// Grows by the board's spawnDropCurve while the rules let it drop.
class VisualSpawnDrop : public VisualBusyState<SpawnDropAnimationBusyState> {
    Routine VisualizeBusyState(std::shared_ptr<SpawnDropAnimationBusyState> state) override;
};

// Beside the container.
class VisualPowerPieceContainer : public VisualComponent {
public:
    void Members(MemberList& m) override;
    void OnInitialized() override;

private:
    std::string spawnEffect_;
    Connection spawned_;
};
