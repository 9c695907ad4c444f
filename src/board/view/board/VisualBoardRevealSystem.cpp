/*
 * Hides the pieces and layers of a board and brings them back in order. HidePieces shrinks the
 * pieces and queues them with their cells, and Reveal then shows the layers that come before the
 * pieces, empties the queue as a growing circle, and shows the remaining layers. Each piece grows
 * in a routine of its own in animationRunner_, so Reveal doesn't wait for it. The view is centred
 * first and, with several regions, pans to the active one at the end.
 */
#include "VisualBoardRevealSystem.h"

#include "VisualBoardCamera.h"
#include "VisualPiece.h"
#include "board/elements/ILevelRegionSystem.h"
#include "board/elements/IScrollingBoardSystem.h"
#include "board/game/GameBoard.h"
#include "foundation/fibers/fiber_animation.h"
#include "foundation/fibers/fiber_helper.h"
#include "foundation/time/clock.h"

#include <algorithm>
#include <cmath>

void VisualBoardRevealSystem::Members(MemberList& m) {
    m("scalePopAnimation", scalePopAnimation_);
    m("mainLayerSpreadSpeed", mainLayerSpreadSpeed_);
}

void VisualBoardRevealSystem::Initialize(GameBoard& gameBoard, VisualBoard& visualBoard) {
    visualBoard_ = &visualBoard;
    // The camera and both systems are optional; CentreView and NumRegions check for those that are
    // null.
    boardCamera_ = Owner().Find<VisualBoardCamera>();
    regionSystem_ = gameBoard.GetSystem<ILevelRegionSystem>();
    scrollingBoardSystem_ = gameBoard.GetSystem<IScrollingBoardSystem>();
    boardCameraChanged_ = visualBoard.BoardCameraChanged.Connect([this] { CentreView(); });
}

std::vector<IVisualRevealSystem*> VisualBoardRevealSystem::Layers() const {
    return Owner().FindAllBelow<IVisualRevealSystem>();
}

void VisualBoardRevealSystem::HidePieces() {
    OnRevealStart.Raise();
    const Pieces& pieces = visualBoard_->GetGameBoard().Pieces();
    for (const Piece& piece : pieces.IteratePieces(CellsFilter::OnlyEnabledCells)) {
        VisualPiece* const look = visualBoard_->GetVisualPiece(piece);
        // Pieces skipped here keep their size, don't enter the queue and don't affect where the
        // wave starts.
        if (!look || look->Owner().Find<IVisualPieceDontReveal>()) continue;
        for (auto* const animator : look->Owner().FindAllBelow<IVisualPieceRevealAnimator>())
            animator->HidePiece();
        // Only RevealPieceAnimation gives the piece its size back, so a reveal has to follow.
        look->Owner().scale = {};
        const Coord at = piece.Cell()->coord;
        minX_ = std::min(minX_, at.x);
        maxX_ = std::max(maxX_, at.x);
        piecesToReveal_.push_back({*look, at});
    }
}

void VisualBoardRevealSystem::HideSystems(float speedModifier) {
    for (auto* const layer : Layers()) layer->Hide(speedModifier);
}

void VisualBoardRevealSystem::FinishLayers() {
    // Reveal gets here twice, directly and through its exit handler, but only the first call after
    // PreReveal notifies the layers.
    if (std::exchange(areLayersRevealed_, true)) return;
    for (auto* const layer : Layers()) layer->PostReveal();
}

// If the speed is 0 or the board has regions, everything appears at once. The layers are notified
// all the same, otherwise hidden ones would stay hidden.
Routine VisualBoardRevealSystem::Reveal(BoardRevealParams revealParams) {
    areLayersRevealed_ = false;
    for (auto* const layer : Layers()) layer->PreReveal();
    // Holds a Ref instead of a plain this, because the handler may run when the component is
    // already gone.
    co_yield OnExit([self = Ref<VisualBoardRevealSystem>(*this)] {  // even if it is cut short
        if (self) self->FinishLayers();
    });
    OnRevealStart.Raise();
    CentreView();
    // A speed of 0 becomes an infinite spread speed for the pieces below. Otherwise the modifier
    // scales the speed: 2 turns 15 cells per second into 30.
    if (NumRegions() > 0) revealParams.speedModifier = 0;
    co_yield RevealSystems(revealParams, false);
    co_yield RevealPieces(revealParams.speedModifier > 0
                              ? mainLayerSpreadSpeed_ * revealParams.speedModifier
                              : INFINITY);
    co_yield RevealSystems(revealParams, true);
    // Notifies the layers before the pan begins, instead of leaving it to the exit handler after
    // the pan.
    FinishLayers();
    // With a single region, CentreView has already put the view on it.
    if (NumRegions() > 1) co_yield PanToActiveRegion();
    OnRevealComplete.Raise();
    hasAlreadyRevealedBoardOnce_ = true;
}

Routine VisualBoardRevealSystem::RevealRegionsOnly() {
    constexpr float firstLook = 0.3f;
    CentreView();
    // Without regions neither event is raised, but the board still counts as revealed.
    if (NumRegions() > 0) {
        OnRevealStart.Raise();
        co_yield FiberHelper::Wait(firstLook);
        co_yield PanToActiveRegion();
        OnRevealComplete.Raise();
    }
    hasAlreadyRevealedBoardOnce_ = true;
}

Routine VisualBoardRevealSystem::RevealSystems(BoardRevealParams revealParams, bool afterPieces) {
    std::vector<Routine> reveals;
    // Reveal calls this once with false and once with true, so a layer takes part in just one of
    // the two passes.
    for (auto* const layer : Layers())
        if (layer->RevealsAfterPieces() == afterPieces)
            reveals.push_back(layer->AnimateReveal(revealParams));
    if (!reveals.empty()) co_yield FiberHelper::RunParallel(std::move(reveals));
}

Routine VisualBoardRevealSystem::RevealPieces(float speed) {
    // The wave starts in row 0 at the middle column: columns 0 to 8 give column 4.
    const Coord origin{int(std::nearbyint(float(minX_) + float(maxX_ - minX_) * 0.5f)), 0};
    float distance = 0;
    while (!piecesToReveal_.empty()) {
        // An infinite speed is used directly, since multiplying it by a step of 0 would give NaN.
        // At 15 cells per second and a step of 0.02 s the circle grows by 0.3 cells, so a piece 3
        // cells away appears after about 10 steps.
        distance = std::isinf(speed) ? speed : distance + frameClock.step * speed;
        // Moves the pieces still outside the circle to the front and returns the rest as a range
        // at the end. That range points into the vector, so it must be used before the erase.
        const auto reached =
            std::ranges::stable_partition(piecesToReveal_, [&](const PieceToReveal& piece) {
                return (piece.coord - origin).Magnitude() > distance;
            });
        for (const PieceToReveal& piece : reached)
            animationRunner_.Run(RevealPieceAnimation(piece.visualPiece, scalePopAnimation_));
        piecesToReveal_.erase(reached.begin(), reached.end());
        co_yield NextStep;
    }
}

// The piece gets its full size, even if the animation is cut short.
Routine VisualBoardRevealSystem::RevealPieceAnimation(Ref<VisualPiece> piece, Curve scalePop) {
    // The piece may have been destroyed while it waited in the queue.
    if (!piece) co_return;
    for (auto* const animator : piece->Owner().FindAllBelow<IVisualPieceRevealAnimator>())
        animator->RevealPiece();
    const auto scale = [piece](float size) {
        if (piece) piece->Owner().scale = {size, size, size};
    };
    // Registered before the animation starts, so the size also ends at exactly 1 if the curve ends
    // at another value.
    co_yield OnExit([scale] { scale(1); });
    co_yield FiberAnimation::Animate(scalePop.Duration(), scalePop, scale);
}

// ---------------------------------------------------------------- regions
int VisualBoardRevealSystem::NumRegions() const {
    return regionSystem_ ? regionSystem_->NumRegions() : 0;
}

void VisualBoardRevealSystem::CentreView() {
    if (!boardCamera_) return;
    // Regions take precedence over scrolling. A board with neither stays where it is.
    if (NumRegions() > 0)
        boardCamera_->CentreViewOnPoint(regionSystem_->LastRegion()->GetRegionCentre());
    else if (scrollingBoardSystem_)
        boardCamera_->CentreViewOnPoint(scrollingBoardSystem_->ScrollAreaCentre());
}

Routine VisualBoardRevealSystem::PanToActiveRegion() {
    constexpr float delayBeforePan = 1, secondsPerRegion = 0.8f;
    co_yield FiberHelper::Wait(delayBeforePan);
    // Callers must have checked that there are regions, because regionSystem_ isn't tested here.
    // The pan takes longer with more regions: 3 of them give 2.4 seconds.
    const LevelRegion* const active = regionSystem_->ActiveRegion();
    if (boardCamera_ && active)
        co_yield boardCamera_->PanViewToPoint(active->GetRegionCentre(),
                                              float(NumRegions()) * secondsPerRegion);
}
