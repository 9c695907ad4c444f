/*
 * Shows a container's hit points as clips, then sends out its drops. Hits lead to UpdateViewState,
 * while the signal of the DropperContainerSystem leads to AnimateDropsSpawn, which hands two
 * delayed routines to the shared fiber pool. The second spawns an effect per target cell and
 * passes it a BoardFlight. That effect moves and scales itself along the flight, asking for its
 * end at each step because the target can move.
 */
#include "VisualDropperContainer.h"

#include "board/attacks/Health.h"
#include "board/game/GameBoard.h"
#include "board/sources/DropperContainer.h"
#include "board/view/board/VisualBoard.h"
#include "foundation/fibers/fiber_animation.h"
#include "foundation/fibers/fiber_ctrl.h"
#include "foundation/fibers/fiber_helper.h"
#include "foundation/text/format.h"
#include "ui/flights/TransformMoveUtility.h"

// ---------------------------------------------------------------- the container
void VisualDropperContainer::Members(MemberList& m) {
    m("skeletonAnimation", skeletonAnimation_);
    m("destroyEffect", destroyEffect_);
    m("spawnEffect", spawnEffect_);
    m("transformCenter", transformCenter_);
    m("destroyParticlesDelay", destroyParticlesDelay_);
    m("spawnDropsDelay", spawnDropsDelay_);
}

void VisualDropperContainer::OnInitialized() {
    const auto* const health = GetPiece().GetState<HealthState>();
    wasHit_ = GetPiece().WasHit.Connect(
        [this, health](const HitInfo&) { UpdateViewState(health->HitPoints()); });
    auto* const system = GetVisualBoard().GetGameBoard().GetSystem<DropperContainerSystem>();
    dropsStart_ = system->OnSpawnDropsFlowStart.Connect(
        [this](const std::vector<Cell*>& targetCells, const Piece& piece) {
            // The system's signal also covers other containers, so the piece is compared by
            // address.
            if (&piece == &GetPiece()) AnimateDropsSpawn(targetCells);
        });
    UpdateViewState(health->HitPoints());
}

// Also called when the container appears, so its figure needs a transition to its full hit points,
// even if nothing moves in it. Otherwise, this logs an error.
void VisualDropperContainer::UpdateViewState(int hitPoints) {
    // The highest transition is "5HP_to_4HP": at 4 hit points it plays once and "4HP_idle"
    // follows, while at 7 "7HP_idle" loops directly.
    constexpr int mostWithTransition = 4;
    // The clip for 0 hit points is left to AnimateDropsSpawn, which plays "1HP_to_0HP".
    if (hitPoints < 1) return;
    const std::string idle = Format("{0}HP_idle", hitPoints);
    if (hitPoints > mostWithTransition) {
        skeletonAnimation_->Play(0, idle, Loop::Yes);
        return;
    }
    skeletonAnimation_->Play(0, Format("{0}HP_to_{1}HP", hitPoints + 1, hitPoints), Loop::No);
    skeletonAnimation_->Queue(0, idle, Loop::Yes);
}

void VisualDropperContainer::AnimateDropsSpawn(const std::vector<Cell*>& targetCells) {
    skeletonAnimation_->Play(0, "1HP_to_0HP", Loop::No);
    VisualBoard& board = GetVisualBoard();
    // Worked out now, in the board's space, because the pivot may be gone when the delays end.
    const Vector3 centre = board.Owner().WorldMatrix().Inverse()(transformCenter_->WorldPosition());
    // The routines get copies of all they need and no pointer to this component. A fiber of its
    // own would end with the container.
    FiberCtrl::Pool().Run(
        AnimateDestroyParticles(Ref(board), destroyEffect_, centre, destroyParticlesDelay_));
    // The cells are copied into a new vector, since the signal's list is a reference that need not
    // outlive the call.
    FiberCtrl::Pool().Run(AnimateDropsSpawnAfterDelay(Ref(board), spawnEffect_, centre,
                                                      {targetCells.begin(), targetCells.end()},
                                                      spawnDropsDelay_));
}

Routine VisualDropperContainer::AnimateDestroyParticles(Ref<VisualBoard> board, std::string effect,
                                                        Vector3 at, float delay) {
    co_yield FiberHelper::Wait(delay);
    if (board) SpawnEffectInstance(*board, effect, {at.x, at.y, depthInFrontOfPieces});
}

Routine VisualDropperContainer::AnimateDropsSpawnAfterDelay(Ref<VisualBoard> board,
                                                            std::string effect, Vector3 from,
                                                            std::vector<const Cell*> targets,
                                                            float delay) {
    co_yield FiberHelper::Wait(delay);
    // The board itself can be gone after the delay, for example when the level is left.
    if (!board) co_return;
    for (const Cell* const cell : targets) {
        // The fallback end of the flight, for a cell that is empty or whose piece has no view.
        const Vector2 place = Vector2(cell->coord) + board->NormalPieceOffset();
        BoardFlight flight{from, {place.x, place.y, 0}};
        if (const Piece* const piece = cell->GetPiece())
            if (VisualPiece* const shown = board->GetVisualPiece(*piece)) flight.target = *shown;
        SpawnEffectInstance(*board, effect, from, {flight});
    }
}

// ---------------------------------------------------------------- a drop
Vector3 BoardFlight::End() {
    // Remembers the last place of the target, so if it disappears in flight, the path still ends
    // there and doesn't jump.
    if (target) targetPosition = target->Owner().position;
    return targetPosition;
}

void DropSpawningBoardEffect::Members(MemberList& m) {
    m("zLayer", zLayer_);
    m("scaleAnimationCurve", scaleAnimationCurve_);
    m("scaleAnimationDuration", scaleAnimationDuration_);
    m("moveAnimationCurve", moveAnimationCurve_);
    m("moveAnimationDuration", moveAnimationDuration_);
    m("path", path_);
}

Routine DropSpawningBoardEffect::AnimationLogic(EffectParameters parameters) {
    const auto scale = [effect = Ref(*this)](float size) {
        if (effect) effect->Owner().scale = {size, size, 1};
    };
    // Moving and scaling have their own durations and curves, so the drop can reach full size
    // before it lands. The cast throws if the first parameter isn't a BoardFlight.
    co_yield FiberHelper::RunParallel(
        {Move(std::any_cast<BoardFlight>(parameters.at(0))),
         FiberAnimation::Animate(scaleAnimationDuration_, scaleAnimationCurve_, scale)});
}

Routine DropSpawningBoardEffect::Move(BoardFlight flight) {
    // The lambda is mutable because End() updates the flight. Its own copy must last for the whole
    // animation to keep the target's last position.
    return FiberAnimation::Animate(moveAnimationDuration_, moveAnimationCurve_,
                                   [effect = Ref(*this), flight](float part) mutable {
                                       if (!effect) return;
                                       const Vector3 from = flight.startPosition, to = flight.End();
                                       // A straight line: from (0, 0) to (4, 2), a part of 0.5
                                       // gives (2, 1).
                                       Vector3 at = from + (to - from) * part;
                                       if (effect->path_) {
                                           // Set again at each step, as the end may have moved.
                                           effect->path_->SetControlPoints(from, to);
                                           at = TransformMoveUtility::CubicBezierInterpolation(
                                               part, *effect->path_);
                                       }
                                       // The depth stays at zLayer_, whatever the two ends have.
                                       effect->Owner().position = {at.x, at.y, effect->zLayer_};
                                   });
}
