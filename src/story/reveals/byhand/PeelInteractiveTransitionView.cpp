#include "PeelInteractiveTransitionView.h"

#include "InteractiveTransitionTutorialHandController.h"
#include "PeelSprite.h"
#include "TextureAnalysis.h"
#include "engine/canvas/image.h"

static constexpr float peelHandWavePower = 0.01f;

void PeelInteractiveTransitionView::Members(MemberList& m) {
    InteractiveTransitionView::Members(m);
    m("fullScreenRawImage", fullScreenRawImage_);
    m("sticker", sticker_);
    m("peelSprite", peelSprite_);
    m("backSideTint", backSideTint_);
}

void PeelInteractiveTransitionView::SetTextures(
    const InteractiveCustomizationTransitionAnimationData& textures) {
    fullScreenRawImage_->texture = textures.BeforeTexture;
    fullScreenRawImage_->Owner().SetActive(true);
    if (!textures.BeforePixels) return;
    const auto at = TextureAnalysis::FindNormalizedExtents(*textures.BeforePixels);
    if (!at.IsEmpty()) part_ = {at.xmin, at.ymin, at.xmax - at.xmin, at.ymax - at.ymin};
}

Routine PeelInteractiveTransitionView::Reveal() {
    if (part_.width <= 0 || part_.height <= 0) co_return;
    PeelSprite& sprite = *peelSprite_.Copy(*sticker_)->Find<PeelSprite>();
    peelSpriteInstance_ = sprite;
    sprite.Init(Frame(), fullScreenRawImage_->texture, part_, backSideTint_);
    sprite.InputEnabled = false;
    co_yield NextStep;
    fullScreenRawImage_->Owner().SetActive(false);
    ResetIdleTime();
    for (; !sprite.DragFinished(); co_yield NextStep) {
        sprite.InputEnabled = IsTouchable();
        if (sprite.IsDragging()) {
            ResetIdleTime();
            tutorialHandController_->StopGestures();
        } else {
            CountIdleTime();
        }
    }
    while (!sprite.IsComplete()) co_yield NextStep;
    sprite.Owner().Destroy();
}

// Strokes go from one corner of the sticker to the opposite one, because it may fall back after a
// shorter stroke.
Vector2 PeelInteractiveTransitionView::HintStart() const {
    return part_.Low() + part_.Size() * 0.1f;
}

void PeelInteractiveTransitionView::ShowHint() {
    tutorialHandController_->ShowDragGesture(HintStart(), part_.High(), peelHandWavePower);
}

float PeelInteractiveTransitionView::WorkLeft() const {
    return peelSpriteInstance_ ? 1 - peelSpriteInstance_->PeelProgress() : 1;
}

std::vector<Vector2> PeelInteractiveTransitionView::NextStroke() {
    if (!peelSpriteInstance_ || peelSpriteInstance_->DragFinished()) return {};
    return {HintStart(), part_.High()};
}
