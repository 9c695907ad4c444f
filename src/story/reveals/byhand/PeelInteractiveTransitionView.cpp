#include "PeelInteractiveTransitionView.h"

#include "InteractiveTransitionTutorialHandController.h"
#include "PeelSprite.h"
#include "TextureAnalysis.h"
#include "engine/canvas/image.h"

#include <algorithm>

namespace {
constexpr Vector2 hintFrom{0.25f, 0.5f}, hintWay{0.5f, 0.15f};
constexpr float handWeaving = 0.01f;
}  // namespace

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
    ForgetIdleTime();
    for (; !sprite.DragFinished(); co_yield NextStep) {
        sprite.InputEnabled = TakesTouches();
        if (sprite.IsDragging()) {
            ForgetIdleTime();
            tutorialHandController_->StopGestures();
        } else {
            CountIdleTime();
        }
    }
    while (!sprite.IsComplete()) co_yield NextStep;
    sprite.Owner().Destroy();
}

// Wide screens see more on both sides, and the hand has to begin on the sticker.
Vector2 PeelInteractiveTransitionView::HintStart() const {
    const Vector2 margin = part_.Size() * 0.1f, low = part_.Low() + margin,
                  high = part_.High() - margin;
    return {std::clamp(hintFrom.x, low.x, high.x), std::clamp(hintFrom.y, low.y, high.y)};
}

void PeelInteractiveTransitionView::ShowHint() {
    const Vector2 start = HintStart();
    tutorialHandController_->ShowDragGesture(start, start + hintWay, handWeaving);
}

float PeelInteractiveTransitionView::WorkLeft() const {
    return peelSpriteInstance_ ? 1 - peelSpriteInstance_->Folded() : 1;
}

// The hand's way, as far as it takes.
std::vector<Vector2> PeelInteractiveTransitionView::NextStroke() const {
    if (!peelSpriteInstance_ || peelSpriteInstance_->DragFinished()) return {};
    return {HintStart(), HintStart() + hintWay * 4};
}
