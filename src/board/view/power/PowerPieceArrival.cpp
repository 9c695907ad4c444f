#include "PowerPieceArrival.h"

#include "board/attacks/Health.h"
#include "board/systems/IGameBoard.h"
#include "board/view/board/VisualBoard.h"
#include "board/view/board/VisualBusyState.h"
#include "engine/motion/skelda_extensions.h"
#include "foundation/fibers/fiber_animation.h"
#include "foundation/text/format.h"
#include "foundation/time/clock.h"

void VisualMergeSpawnBusyState::Members(MemberList& m) {
    m("spawnEffect", spawnEffect_);
    m("grows", growingNode_);
    m("timeInFront", timeInFront_);
}

void VisualMergeSpawnBusyState::ApplyTo(DrawScope& scope) {
    if (frameClock.time < inFrontUntil_) scope.StartGroupOutside({.order = 1}, SortBy::Distance);
}

Routine VisualMergeSpawnBusyState::VisualizeBusyState(std::shared_ptr<MergeSpawnBusyState>) {
    inFrontUntil_ = frameClock.time + timeInFront_;
    Node& piece = GetVisualPiece().Owner();
    if (BoardEffect* const effect =
            SpawnEffectInstance(GetVisualBoard(), spawnEffect_, piece.position))
        effect->Owner().SetParent(piece, KeepWorldTransform::Yes);
    const auto* const settings = GetVisualBoard().Owner().Find<VisualMovementSettings>();
    if (!growingNode_ || !settings) co_return;
    co_yield FiberAnimation::Animate(
        0.25f, settings->spawnDropCurve,
        [look = growingNode_, whole = growingNode_->scale](float size) {
            if (look) look->scale = whole * Vector3(size, size, 1);
        });
}

void VisualSpawnDrop::Members(MemberList& m) { m("animationTransform", animationTransform_); }

Routine VisualSpawnDrop::VisualizeBusyState(std::shared_ptr<SpawnDropAnimationBusyState> state) {
    const auto* const settings = GetVisualBoard().Owner().Find<VisualMovementSettings>();
    if (!settings || settings->spawnDropCurve.Empty()) co_return;
    Node& piece = Owner();
    Node& grows = animationTransform_ ? *animationTransform_ : piece;
    const Vector3 whole = grows.scale;
    while (state->progress < 1) {
        const float size =
            settings->spawnDropCurve.EvaluateNormalized(Interpolate(state->progress));
        grows.scale = whole * Vector3(size, size, 1);
        piece.position.z -= 3;  // in front of its neighbours; the board puts it back each time
        co_yield NextStep;
    }
    grows.scale = whole;
}

// ---------------------------------------------------------------- containers
void VisualPowerPieceContainer::Members(MemberList& m) {
    m("skeletonAnimation", skeletonAnimation_);
    m("twoHPBoardEffect", twoHPBoardEffect_);
    m("oneHPBoardEffect", oneHPBoardEffect_);
    m("spawnEffect", spawnEffect_);
    m("spawnEffectZLayer", spawnEffectZLayer_);
}

void VisualPowerPieceContainer::OnInitialized() {
    UpdateViewState();
    hit_ = GetPiece().WasHit.Connect([this](const HitInfo&) { UpdateViewState(); });
    auto* const containers = GetPiece().GameBoard().GetSystem<PowerPieceContainerSystem>();
    if (!containers) return;
    spawned_ = containers->OnPieceSpawn.Connect([this](Piece& container, Piece&) {
        const Vector3 at = GetVisualPiece().Owner().position;
        if (&container == &GetPiece())
            SpawnEffectInstance(GetVisualBoard(), spawnEffect_,
                                {at.x, at.y, float(spawnEffectZLayer_)});
    });
}

void VisualPowerPieceContainer::UpdateViewState() {
    const auto* const health = GetPiece().GetState<HealthState>();
    if (!health) return;
    const int left = health->HitPoints();
    if (twoHPBoardEffect_) twoHPBoardEffect_->SetActive(left == 2);
    if (oneHPBoardEffect_) oneHPBoardEffect_->SetActive(left == 1);
    Animate(Format("{0}HP_to_{1}HP", left + 1, left), Format("{0}HP_idle", left));
}

void VisualPowerPieceContainer::Animate(const std::string& transitionAnimation,
                                        const std::string& idleAnimation) {
    if (!skeletonAnimation_) return;
    if (SkeldaExtensions::HasAnimation(*skeletonAnimation_, transitionAnimation))
        skeletonAnimation_->Play(0, transitionAnimation, Loop::No);
    if (SkeldaExtensions::HasAnimation(*skeletonAnimation_, idleAnimation))
        skeletonAnimation_->Queue(0, idleAnimation, Loop::Yes);
}
