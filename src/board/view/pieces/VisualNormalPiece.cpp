#include "VisualNormalPiece.h"

#include "board/model/ColorableState.h"
#include "board/model/Health.h"
#include "board/model/Piece.h"
#include "engine/draw/sprite.h"
#include "foundation/fibers/fiber_animation.h"
#include "foundation/fibers/fiber_helper.h"

#include <algorithm>

void VisualColour::Members(MemberList& m) {
    m("sprite", sprite_);
    pictures_.Members(m);
}

void VisualColour::Show() {
    const MatchColors colour = ColorableState::TryGetColour(&GetPiece());
    if (colour == shown_ || !sprite_) return;
    shown_ = colour;
    if (const Picture* const picture = pictures_.Of(colour)) sprite_->picture = picture;
}

// ---------------------------------------------------------------- marks
void VisualNormalPiece::Members(MemberList& m) {
    m("sprite", sprite_);
    m("outline", outline_);
    m("overlay", overlay_);
    m("outlineScaleCurve", outlineScaleCurve_);
    m("outlineAlphaCurve", outlineAlphaCurve_);
    m("outlinePercentageSize", outlinePercentageSize_);
}

void VisualNormalPiece::BeginToShowFullEffect(float delay, float duration) {
    outlineFiber_.Start(FullEffect(delay, duration));
}

void VisualNormalPiece::ShowOverlayOnly(const Curve& overlayAlphaCurve) {
    outlineFiber_.Start(Overlay(overlayAlphaCurve));
}

Routine VisualNormalPiece::FullEffect(float delay, float duration) {
    co_yield FiberHelper::Wait(delay);
    outline_->picture = sprite_->picture;
    co_yield WhileShown(outline_, FiberAnimation::Animate(duration, [this](float part) {
                            outline_->tint.a = outlineAlphaCurve_(part);
                            const float size = outlinePercentageSize_ * outlineScaleCurve_(part);
                            outline_->Owner().scale = {size, size, 1};
                        }));
}

Routine VisualNormalPiece::Overlay(Curve alpha) {
    overlay_->picture = sprite_->picture;
    co_yield WhileShown(overlay_,
                        FiberAnimation::Animate(alpha.Duration(), alpha,
                                                [this](float now) { overlay_->tint.a = now; }));
}

Routine VisualNormalPiece::WhileShown(Ref<Sprite> sprite, Routine animation) {
    sprite->Owner().SetActive(true);
    co_yield OnExit([sprite] {
        if (sprite) sprite->Owner().SetActive(false);
    });
    co_yield std::move(animation);
}

// ---------------------------------------------------------------- health
void VisualHealth::Members(MemberList& m) {
    m("sprite", sprite_);
    m("pictures", pictures_);
}

void VisualHealth::Show() {
    const auto* const health = GetPiece().GetState<HealthState>();
    if (!health || pictures_.empty() || !sprite_) return;
    sprite_->picture =
        pictures_[std::size_t(std::clamp(health->HitPoints(), 1, int(pictures_.size())) - 1)];
}
