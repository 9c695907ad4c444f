/*
 * Waits until the player has been idle long enough, then animates one hint after another. OnUpdate
 * is the gate: it either calls Reset or starts a hint through ShowNextHint and steps the animation
 * fiber. ShowNextHint gathers the pieces, HintAnimation repeats the effect and restores what it
 * changed, and Pulse runs the curves of one repeat side by side. The wait is measured from
 * lastHintTime_, which Reset, the start of a hint and the end of its animation each move forward.
 */
#include "VisualHintSystem.h"

#include "board/game/GameBoard.h"
#include "board/view/board/AddCopyOfTemplate.h"
#include "board/view/board/IVisualOutline.h"
#include "board/view/board/VisualBoardRevealSystem.h"
#include "foundation/collections/contains.h"
#include "foundation/fibers/fiber_animation.h"
#include "foundation/fibers/fiber_helper.h"
#include "foundation/time/clock.h"

#include <algorithm>

namespace {
constexpr float delayInTutorials = 0.1f;
constexpr float sparksPerSecond = 15;
constexpr float depthInFront = -5;  // in front of the pieces around it

}  // namespace

void VisualHintSystem::DelayRange::Members(MemberList& m) {
    m("min", min);
    m("max", max);
}

void VisualHintSystem::Members(MemberList& m) {
    m("translateCurve", translateCurve_);
    m("scaleCurve", scaleCurve_);
    m("singlePieceScaleCurve", singlePieceScaleCurve_);
    m("glowCurve", glowCurve_);
    m("overlayBlend", overlayBlend_);
    m("hintOutlineParticlesCurve", hintOutlineParticlesCurve_);
    m("hintDelayRangeFirstHint", hintDelayRangeFirstHint_);
    m("hintDelayRangeCycleHints", hintDelayRangeCycleHints_);
    m("repeatHintAnimation", repeatHintAnimation_);
    m("delayBetweenAnimationRepeat", delayBetweenAnimationRepeat_);
    m("tileMesh", tileMesh_);
    m("meshOffColor", meshOffColor_);
    m("meshOnColor", meshOnColor_);
    m("outlineParticles", outlineParticles_);
}

void VisualHintSystem::Initialize(GameBoard& gameBoard, VisualBoard& visualBoard) {
    visualBoard_ = &visualBoard;
    hintSystem_ = gameBoard.GetSystem<IHintSystem>();
    Reset();
    // The reveal system is optional; without it isRevealing_ stays false and doesn't hold hints
    // back.
    if (auto* const reveal = Owner().Find<VisualBoardRevealSystem>()) {
        revealStart_ = reveal->OnRevealStart.Connect([this] { isRevealing_ = true; });
        revealComplete_ = reveal->OnRevealComplete.Connect([this] { isRevealing_ = false; });
    }
}

// ---------------------------------------------------------------- when
void VisualHintSystem::OnUpdate() {
    if (!hintSystem_) return;
    Node& hintedCells = tileMesh_->Owner();
    hintedCells.position = {visualBoard_->NormalPieceOffset(), hintedCells.position.z};
    const bool isTutorial = visualBoard_->GetGameBoard().Input().HasInputMaskActive();
    const std::span<const Hint> found = hintSystem_->FoundHints();
    // Reset runs in each frame in which a hint isn't allowed. This keeps moving lastHintTime_ to
    // the present, so the full delay starts only when the obstacle is gone. An active input mask
    // allows hints even if showHints is off, but not if areHidden is set.
    if (found.empty() || isRevealing_ || hintSystem_->areHidden ||
        visualBoard_->IsBusyHandlingInput() || !(isTutorial || hintSystem_->showHints))
        return Reset();
    const double waited = frameClock.unscaledTime - lastHintTime_;
    if (hintAnimationFiber_.IsTerminated() && waited > (isTutorial ? delayInTutorials : hintDelay_))
        ShowNextHint(found);
    // The fiber is in the manual bucket, so it is stepped here, after the checks above; a blocked
    // hint is terminated without another step.
    hintAnimationFiber_.Step();
}

void VisualHintSystem::Reset() {
    lastHintTime_ = frameClock.unscaledTime;
    hintDelay_ = PickDelay(hintDelayRangeFirstHint_);
    currentHint_ = 0;
    // Terminating a running animation triggers its exit handler, which puts the piece back.
    // CleanUpHint below also covers the case where no animation was running.
    hintAnimationFiber_.Terminate();
    CleanUpHint();
}

void VisualHintSystem::ShowNextHint(std::span<const Hint> found) {
    lastHintTime_ = frameClock.unscaledTime;
    hintDelay_ = PickDelay(hintDelayRangeCycleHints_);
    // The list may be shorter than last time. With three hints the order is 0, 1, 2, 0.
    if (currentHint_ >= found.size()) currentHint_ = 0;
    Hint hint = found[currentHint_++];
    BuildParticles(hint.formation);
    GlowPieces glowPieces;
    // The piece standing on the target cell doesn't glow; the piece that moves is added further
    // down.
    for (const Coord at : hint.formation)
        if (VisualPiece* const look = FindVisualPiece(at); look && at != hint.moveToTarget)
            glowPieces.push_back(*look);
    VisualPiece* const moved = FindVisualPiece(hint.Location());
    const auto* const visualHint = moved ? moved->Owner().Find<VisualHint>() : nullptr;
    // The index and the timer have already moved on, so a hint that can't be animated is passed
    // over and the next one is tried after another delay.
    if (!visualHint) return;
    glowPieces.push_back(*moved);
    // An empty formation becomes a single cell, which makes Pulse treat the hint as a tap. The
    // particles were built before this, so such a hint has none.
    if (hint.formation.empty()) hint.formation = {hint.moveToTarget};
    hintAnimationFiber_.Start(
        HintAnimation(visualHint->HintPivot(), std::move(hint), std::move(glowPieces)));
}

VisualPiece* VisualHintSystem::FindVisualPiece(Coord coord) const {
    const Piece* const piece =
        visualBoard_->GetGameBoard().Pieces().GetMainPieceAt(coord, CellsFilter::OnlyEnabledCells);
    return piece ? visualBoard_->GetVisualPiece(*piece) : nullptr;
}

// ---------------------------------------------------------------- how
void VisualHintSystem::CleanUpHint() {
    tileMesh_->Clear();
    tileMesh_->Owner().SetActive(false);
    for (const auto& cell : particles_)
        if (cell) cell->Owner().SetActive(false);
}

void VisualHintSystem::BuildParticles(std::span<const Coord> formation) {
    // Particle nodes are reused between hints. Empty Refs are dropped first, because the loop
    // below uses the entries without checking them.
    std::erase_if(particles_, [](const auto& cell) { return !cell; });
    while (particles_.size() < formation.size()) {
        auto* const cell =
            AddCopyOfTemplate<HintOutlineParticles>(outlineParticles_, tileMesh_->Owner());
        if (!cell) return;
        particles_.push_back(*cell);
    }
    for (std::size_t i = 0; i < particles_.size(); ++i) {
        // After a formation of five, one of three switches the last two nodes off.
        particles_[i]->Owner().SetActive(i < formation.size());
        if (i >= formation.size()) continue;
        const Coord at = formation[i];
        // A side is an edge if the neighbour there isn't in the formation. For two cells next to
        // each other in a row, the left one gets sparks on top, bottom and left, but not on the
        // right.
        const auto isEdge = [&](Coord side) { return !Contains(formation, at + side); };
        particles_[i]->SetFade(0);
        particles_[i]->Setup(isEdge(Coord::Up), isEdge(Coord::Down), isEdge(Coord::Left),
                             isEdge(Coord::Right), at);
    }
}

void VisualHintSystem::SetParticlesFade(float amount) {
    // An amount of 0.5 gives 7.5 sparks per second on each active side.
    for (const auto& cell : particles_)
        if (cell) cell->SetFade(amount * sparksPerSecond);
}

// However the animation ends, the piece is put back in its place.
Routine VisualHintSystem::HintAnimation(Ref<Node> pivot, Hint hint, GlowPieces glowPieces) {
    // The resting values are read before anything moves. Each pulse starts from them, so repeats
    // don't add up.
    const Vector3 place = pivot->position, scale = pivot->scale;
    const auto eachOutline = [glowPieces](auto call) {
        for (const Ref<VisualPiece>& piece : glowPieces)
            if (auto* const outline = piece ? piece->Owner().Find<IVisualOutline>() : nullptr)
                call(*outline);
    };
    // Registered before the mesh appears, so that stopping at any later point still runs it. The
    // Refs are checked because pieces can disappear during the animation.
    co_yield OnExit([this, pivot, place, scale, eachOutline] {
        eachOutline([](IVisualOutline& outline) { outline.RemoveOutline(); });
        if (!pivot) return;
        pivot->position = place;
        pivot->scale = scale;
        CleanUpHint();
    });
    tileMesh_->Owner().SetActive(true);
    tileMesh_->Build({hint.formation.begin(), hint.formation.end()});
    // The count is a float: 2.5 gives three pulses, just like 3.
    for (int i = 0; float(i) < repeatHintAnimation_; ++i) {
        tileMesh_->tint = meshOffColor_;
        eachOutline([&](IVisualOutline& outline) { outline.ShowOverlayOnly(glowCurve_); });
        co_yield Pulse(pivot, place, scale, hint);
        tileMesh_->tint = meshOffColor_;
        SetParticlesFade(0);
        co_yield FiberHelper::Wait(delayBetweenAnimationRepeat_);
    }
    // Restarts the wait at the end; otherwise the length of the animation would count as idle time
    // and the next hint could follow at once.
    lastHintTime_ = frameClock.unscaledTime;
}

// If the hint is a tap, the piece only swells. Four or more cells also light up, because they make
// a power piece.
Routine VisualHintSystem::Pulse(Ref<Node> pivot, Vector3 place, Vector3 scale, Hint hint) {
    const auto animate = [](const Curve& curve, std::function<void(float)> set) {
        return FiberAnimation::Animate(curve.Duration(), curve, std::move(set));
    };
    const bool isSingle = hint.formation.size() == 1;
    std::vector<Routine> all;
    all.push_back(animate(isSingle ? singlePieceScaleCurve_ : scaleCurve_,
                          [pivot, scale](float size) { pivot->scale = scale * size; }));
    if (!isSingle)
        all.push_back(animate(translateCurve_, [pivot, place, hint](float way) {
            const Vector2 direction = hint.Direction();
            // Computed from the resting place, not from the current position. With direction (1,
            // 0) and way 0.5 the piece is half a unit to the right. The depth offset applies in
            // full even when way is 0.
            pivot->position = place + Vector3(direction.x * way, direction.y * way, depthInFront);
        }));
    if (hint.formation.size() >= 4) {
        all.push_back(animate(overlayBlend_, [this](float part) {
            // The clamp is needed because the curve may overshoot and this lerp would go past the
            // two colours.
            tileMesh_->tint =
                LerpNoClamp(meshOffColor_, meshOnColor_, std::clamp(part, 0.0f, 1.0f));
        }));
        all.push_back(
            animate(hintOutlineParticlesCurve_, [this](float part) { SetParticlesFade(part); }));
    }
    // Each curve brings its own duration, so the parts may finish at different times.
    co_yield FiberHelper::RunParallel(std::move(all));
}
