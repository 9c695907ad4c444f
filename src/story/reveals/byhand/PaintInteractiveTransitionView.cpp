#include "PaintInteractiveTransitionView.h"

#include "InteractiveTransitionTutorialHandController.h"
#include "engine/canvas/image.h"
#include "engine/draw/texture.h"
#include "engine/input/input.h"
#include "engine/motion/particles.h"
#include "foundation/time/clock.h"
#include "story/media/SoundEffectTrigger.h"

#include <algorithm>

namespace {
constexpr float fadePerSecond = 0.5f;
constexpr float minMove = 0.5f;            // pixels of the screen
constexpr float distancePerSound = 0.22f;  // fraction of the picture
constexpr float handWavePower = 0.25f;
}  // namespace

// As the offset goes from 0 to -1, the rest of the old look fades.
void PaintInteractiveTransitionView::AddShaders() {
    AddShader("Unlit/AlphaMask", R"(
uniform sampler2DArray _AlphaMask;
uniform float _Offset;
vec4 Shade(vec4 c) {
    return c * clamp(texture(_AlphaMask, vec3(uv.xy, 0)).a + _Offset, 0, 1);
})");
}

void PaintInteractiveTransitionView::Members(MemberList& m) {
    InteractiveTransitionView::Members(m);
    m("image", image_);
    m("dust", dust_);
    m("strokeSound", strokeSound_);
}

void PaintInteractiveTransitionView::SetTextures(
    const InteractiveCustomizationTransitionAnimationData& textures) {
    image_->texture = textures.BeforeTexture;
    overlayPixels_ = textures.BeforePixels;
}

Routine PaintInteractiveTransitionView::Setup() {
    if (!overlayPixels_) co_return;
    mask_.emplace(*overlayPixels_);
    overlayPixels_ = nullptr;
    maskTexture_ = std::make_shared<Texture>(mask_->Pixels());
    co_yield NextStep;
    material_ = std::make_shared<Material>("Unlit/AlphaMask");
    material_->Set("_AlphaMask", maskTexture_);
    material_->Set("_Offset", 0.0f);
    image_->material = material_;
    mask_->IgnoreBelow(TopOfText());
}

Routine PaintInteractiveTransitionView::Reveal() {
    co_yield Setup();
    if (!mask_) co_return;
    co_yield NextStep;
    ResetIdleTime();
    for (float fade = 0;; co_yield NextStep) {
        const bool isDone = mask_->IsDone() || fade >= 1;
        if (mask_->IsNearlyDone()) {
            fade = std::min(fade + fadePerSecond * frameClock.step, 1.0f);
            material_->Set("_Offset", -fade);
        }
        if (isDone) co_return;
        CompleteUnreachable();
        Paint();
    }
}

// Removes parts that can't be reached any more because the window has become narrower.
void PaintInteractiveTransitionView::CompleteUnreachable() {
    const Rect seen = Frame().Seen();
    if (std::exchange(visiblePart_, seen) == seen) return;
    mask_->ExcludeOutside(seen);
    maskTexture_->Write(mask_->Pixels());
}

// ---------------------------------------------------------------- the finger
void PaintInteractiveTransitionView::Paint() {
    const Press& finger = input[PointerButton::Left];
    const bool isHeld = (finger.held || finger.wentDown) && IsTouchable();
    const Vector2 pointer = input.pointer;
    if (!isHeld) lastPointer_.reset();
    if (!isHeld || (lastPointer_ && Length(pointer - *lastPointer_) <= minMove))
        return CountIdleTime();
    if (TryPaint(pointer)) {
        tutorialHandController_->StopGestures();
        ResetIdleTime();
        PlayStrokeEffects(pointer);
    }
    lastPointer_ = pointer;
}

// Paints all the way from the last position, so that a fast finger leaves no gaps.
bool PaintInteractiveTransitionView::TryPaint(Vector2 pointer) {
    const Vector2 to = Frame().ScreenToPicture(pointer);
    const bool hasPainted = lastPointer_
                                ? mask_->TryPaint(Frame().ScreenToPicture(*lastPointer_), to)
                                : mask_->TryPaint(to);
    if (hasPainted) maskTexture_->Write(mask_->Pixels());
    return hasPainted;
}

void PaintInteractiveTransitionView::PlayStrokeEffects(Vector2 pointer) {
    distanceWithoutSound_ +=
        lastPointer_
            ? Length(Frame().ScreenToPicture(pointer) - Frame().ScreenToPicture(*lastPointer_))
            : distancePerSound;
    if (dust_) {
        dust_->Owner().position = Frame().ScreenToLocal(pointer);
        dust_->Play();
    }
    if (distanceWithoutSound_ < distancePerSound) return;
    distanceWithoutSound_ = 0;
    if (strokeSound_) strokeSound_->Play();
}

// Shows a stroke from corner to corner or, if the area is flat, along its middle.
void PaintInteractiveTransitionView::ShowHint() {
    if (mask_->IsNearlyDone()) return;
    mask_->FindPaintArea();
    Vector2 from = mask_->PaintAreaTL(), to = mask_->PaintAreaBR();
    const Vector2 size = Vector2{to.x - from.x, from.y - to.y} * Frame().Size();
    const float flatness = size.x > 0 ? std::clamp(size.y / size.x, 0.0f, 1.0f) : 1;
    const float middle = (from.y + to.y) / 2;
    from.y = middle + (from.y - middle) * flatness;
    to.y = middle + (to.y - middle) * flatness;
    tutorialHandController_->ShowDragGesture(from, to, handWavePower * flatness);
}

// Zigzags from the top to the bottom of the largest piece that is left.
std::vector<Vector2> PaintInteractiveTransitionView::NextStroke() {
    if (!mask_) return {};
    mask_->FindPaintArea();
    const Vector2 first = mask_->PaintAreaTL(), last = mask_->PaintAreaBR();
    std::vector<Vector2> stroke;
    bool isLeft = true;
    for (float y = first.y; y > last.y - PaintMask::brushRadiusScreenHeightPercent;
         y -= PaintMask::brushRadiusScreenHeightPercent, isLeft = !isLeft) {
        stroke.push_back({isLeft ? first.x : last.x, std::max(y, last.y)});
        stroke.push_back({isLeft ? last.x : first.x, std::max(y, last.y)});
    }
    return stroke;
}
