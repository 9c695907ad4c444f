/*
 * Keeps a piece's picture in step with its colour, spawns a burst when the piece ends, and draws
 * timed marks over or around it. The glow, the overlay and the tutorial highlight share one fiber,
 * which OnUpdate steps, so a new mark replaces the one before, and RemoveOutline and StopHighlight
 * end whichever is running. A mark copies the main sprite's picture when it becomes visible and is
 * hidden again by an exit handler.
 */
#include "VisualNormalPiece.h"

#include "VisualInvalidInputs.h"
#include "board/goals/PieceCollectedForGoalState.h"
#include "board/gravity/PortalStates.h"
#include "board/matching/MatchStates.h"
#include "board/model/ColorableState.h"
#include "board/model/Piece.h"
#include "board/model/ReplacedState.h"
#include "board/power/PowerPieceStates.h"
#include "board/view/board/BoardEffect.h"
#include "engine/draw/cameras/sprite.h"
#include "engine/motion/particles.h"
#include "foundation/fibers/fiber_animation.h"
#include "foundation/fibers/fiber_helper.h"

// ---------------------------------------------------------------- colour
void VisualColour::Members(MemberList& m) {
    m("sprite", sprite_);
    pictures_.Members(m);
}

// HitByColourState wins over the piece's own colour, which is only asked for when that state is
// absent.
static MatchColors ColourOf(const Piece& piece) {
    const auto* const hitBy = piece.GetState<HitByColourState>();
    return hitBy ? hitBy->Colors() : ColorableState::TryGetColour(&piece);
}

void VisualColour::Show() {
    const MatchColors colour = ColourOf(GetPiece());
    if (colour == shownColour_ || !sprite_) return;
    // Remembered even if there is no picture for the colour. The old picture then stays, and the
    // search isn't repeated with each update.
    shownColour_ = colour;
    if (const Picture* const picture = pictures_.Find(colour)) sprite_->picture = picture;
}

// ---------------------------------------------------------------- normal pieces
void VisualNormalPiece::Members(MemberList& m) {
    m("sprite", sprite_);
    m("outline", outline_);
    m("overlay", overlay_);
    m("outlineParticles", outlineParticles_);
    m("outlineScaleCurve", outlineScaleCurve_);
    m("outlineAlphaCurve", outlineAlphaCurve_);
    m("outlinePercentageSize", outlinePercentageSize_);
    m("deathEffect", deathEffect_);
    m("ignoreDeathEffectOnPowerPieceMerge", ignoreDeathEffectOnPowerPieceMerge_);
}

void VisualNormalPiece::OnInitialized() {
    // Null if the node has no such component, so each use checks it.
    invalidShake_ = Owner().Find<InvalidNormalPieceTapVisuals>();
}

// True if the piece flies to its goal, enters a portal or turns into a power piece, or if something
// else shows its end. The template decides whether merging into a power piece counts too.
bool VisualNormalPiece::EndsWithoutEffect() const {
    const Piece& piece = GetPiece();
    return Owner().Find<IVisualPieceDestructionHandler>() ||
           piece.GetState<PieceCollectedForGoalState>() || piece.GetState<PortalEntryState>() ||
           piece.GetState<RemovedByMagicSwapState>() ||
           (ignoreDeathEffectOnPowerPieceMerge_ && piece.GetState<RemovedByPowerPieceMerge>());
}

// If the piece hasn't shrunk in a match yet, its picture shrinks as part of the effect, unless
// another piece has replaced it.
void VisualNormalPiece::Exit() {
    if (EndsWithoutEffect()) return;
    const RuntimeState* const colour = GetPiece().GetState<ColorableState>();
    EffectParameters parameters{colour};
    if (const Sprite* const sprite = sprite_.GetEvenIfDestroyed();
        sprite && Owner().scale.x == 1 && !GetPiece().GetState<ReplacedState>())
        parameters.push_back(sprite->picture);
    SpawnEffectInstance(GetVisualBoard(), deathEffect_, Owner().position - Vector3(0, 0, 1),
                        std::move(parameters));
}

// ---------------------------------------------------------------- marks
void VisualNormalPiece::BeginToShowFullEffect(float delay, float duration) {
    if (invalidShake_) invalidShake_->Reset();
    // Replaces a running mark at once, although the new one only appears after its delay.
    outlineFiber_.Start(RunFullEffect(delay, duration));
}

void VisualNormalPiece::ShowOverlayOnly(const Curve& overlayAlphaCurve) {
    if (invalidShake_) invalidShake_->Reset();
    outlineFiber_.Start(ShowOverlay(overlayAlphaCurve, 1));
}

void VisualNormalPiece::StartHighlight(const Curve& curve, float highlightMultiplier) {
    outlineFiber_.Start(ShowOverlay(curve, highlightMultiplier));
    // Must come after Start: replacing an earlier mark runs its exit handler, which stops these
    // same particles.
    if (outlineParticles_) outlineParticles_->Play();
}

// The routines yield this before they show their mark, so that it is hidden both when the
// animation finishes and when the fiber is terminated or replaced. The handler keeps its own
// references instead of using this, and checks them because the nodes may be gone by then.
On VisualNormalPiece::HideOnExit(const Ref<Sprite>& mark) const {
    return OnExit([mark, particles = outlineParticles_] {
        if (mark) mark->Owner().SetActive(false);
        if (particles) particles->Stop();
    });
}

Routine VisualNormalPiece::RunFullEffect(float delay, float duration) {
    co_yield FiberHelper::Wait(delay);
    // Comes after the delay, since until then there is nothing to hide.
    co_yield HideOnExit(outline_);
    // Copied after the delay, so a change of colour during the wait still shows in the glow.
    outline_->picture = sprite_->picture;
    outline_->Owner().SetActive(true);
    if (outlineParticles_) outlineParticles_->Play();
    co_yield FiberAnimation::Animate(duration, [this](float part) {
        outline_->tint.a = outlineAlphaCurve_(part);
        // The curve gives a share of the full size: with a size of 1.2 and a curve value of 0.5,
        // the scale is 0.6.
        const float size = outlinePercentageSize_ * outlineScaleCurve_(part);
        outline_->Owner().scale = {size, size, 1};
    });
}

// Takes the curve by value, because the callers only hold a reference and the routine goes on
// running after they return.
Routine VisualNormalPiece::ShowOverlay(Curve alpha, float multiplier) {
    co_yield HideOnExit(overlay_);
    overlay_->picture = sprite_->picture;
    overlay_->Owner().SetActive(true);
    // The curve's own duration decides how long the mark lasts. A multiplier of 0.5 turns a curve
    // value of 0.8 into an alpha of 0.4.
    co_yield FiberAnimation::Animate(alpha.Duration(), alpha, [this, multiplier](float now) {
        overlay_->tint.a = multiplier * now;
    });
}
