#include "PowerPieceArrival.h"

#include "board/model/IGameBoard.h"
#include "board/view/board/VisualBoard.h"
#include "board/view/board/VisualBusyState.h"

void VisualMergeSpawnBusyState::Members(MemberList& m) { m("spawnEffect", spawnEffect_); }

Routine VisualMergeSpawnBusyState::VisualizeBusyState(std::shared_ptr<MergeSpawnBusyState>) {
    Node& piece = GetVisualPiece().Owner();
    if (BoardEffect* const effect =
            SpawnEffectInstance(GetVisualBoard(), spawnEffect_, piece.position))
        effect->Owner().SetParent(piece, KeepWorldPlace::Yes);
    co_return;
}

Routine VisualSpawnDrop::VisualizeBusyState(std::shared_ptr<SpawnDropAnimationBusyState> state) {
    const auto* const settings = GetVisualBoard().Owner().Find<VisualMovementSettings>();
    if (!settings || settings->spawnDropCurve.Empty()) co_return;
    Node& piece = Owner();
    while (state->progress < 1) {
        const float size = settings->spawnDropCurve.EvaluateNormalized(Now(state->progress));
        piece.scale = {size, size, 1};
        piece.position.z -= 3;  // in front of its neighbours; the board puts it back each time
        co_yield NextStep;
    }
    piece.scale = {1, 1, 1};
}

void VisualPowerPieceContainer::Members(MemberList& m) { m("spawnEffect", spawnEffect_); }

void VisualPowerPieceContainer::OnInitialized() {
    auto* const containers = GetPiece().GameBoard().GetSystem<PowerPieceContainerSystem>();
    if (!containers) return;
    spawned_ = containers->OnPieceSpawn.Connect([this](Piece& container, Piece&) {
        if (&container == &GetPiece())
            SpawnEffectInstance(GetVisualBoard(), spawnEffect_,
                                GetVisualPiece().Owner().position - Vector3(0, 0, 10));
    });
}
