#include "Effects.h"

#include "engine/canvas/image.h"
#include "foundation/time/clock.h"
#include "ui/toolkit/input/UICamera.h"
#include "ui/toolkit/widgets/TextureQuads.h"

#include <cmath>
#include <numbers>

static constexpr float fullCircle = 2 * std::numbers::pi_v<float>;

// ---------------------------------------------------------------- colours
void ColorPulsator::Members(MemberList& m) {
    m("speed", speed_);
    m("bias", bias_);
    m("phase", phase_);
    m("colorB", colorB_);
}

void ColorPulsator::OnEnabled() {
    widget_ = Owner().Find<UIWidget>();
    elapsed_ = 0;
    if (widget_) colorA_ = startColor_ = widget_->Color();
}

void ColorPulsator::OnDisabled() {
    if (widget_) widget_->SetColor(startColor_);
}

void ColorPulsator::OnUpdate() {
    if (!widget_) return;
    const float wave = std::sin((phase_ + elapsed_ * speed_) * fullCircle);
    const float part = std::clamp(std::pow(wave * 0.5f + 0.5f, bias_), 0.0f, 1.0f);
    widget_->SetColor(LerpNoClamp(colorA_, colorB_, part));
    elapsed_ += frameClock.step;
}

// ---------------------------------------------------------------- stars
void DizzyStars::Members(MemberList& m) {
    m("speed", speed_);
    m("spriteName", spriteName_);
    m("atlas", atlas_);
    m("numStars", numStars_);
    m("spriteSize", spriteSize_);
}

void DizzyStars::Initialize() {
    for (int i = 0; i < numStars_; ++i) {
        UISprite& star = Owner().AddChild(std::to_string(i)).Add<UISprite>();
        star.Owner().SetLayerRecursively(Owner().layer);
        star.SetAtlas(atlas_.Get());
        star.SetSpriteName(spriteName_);
        sprites_.emplace_back(star);
    }
}

void DizzyStars::OnUpdate() {
    const Vector2 size = UIElementExtensions::GetElementSize(*this);
    const Vector3 radius{size.x / 2, size.y / 2, 0.1f};
    for (std::size_t i = 0; i < sprites_.size(); ++i) {
        if (!sprites_[i]) continue;
        const float angle =
            float(i) / float(sprites_.size()) * fullCircle + speed_ * float(frameClock.time);
        Node& star = sprites_[i]->Owner();
        star.scale = {spriteSize_, spriteSize_, spriteSize_};
        star.position = Vector3{std::sin(angle), std::cos(angle), std::cos(angle)} * radius;
    }
}

// ---------------------------------------------------------------- textures
void UVScroller::OnUpdate() {
    scrollOffset_ += scrollSpeed_ * frameClock.step;
    if (auto* const quad = Owner().Find<UITextureQuad>()) quad->SetRepeatOffset(scrollOffset_);
}

void ScrollingUVs_Layers::OnEndOfFrame() {
    uvOffset_ += uvAnimationRate_ * frameClock.step;
    auto* const image = Owner().Find<TextureImage>();
    if (!image) return;
    image->part.x = uvOffset_.x;
    image->part.y = -uvOffset_.y;
}

// ---------------------------------------------------------------- nodes drawn by another camera
void UIClipAreaTempRenderTarget::Members(MemberList& m) {
    m("clipAreaCamera", clipAreaCamera_);
    m("layerToRenderTo", layerToRenderTo_);
    m("cameraObjects", cameraObjects_);
}

void UIClipAreaTempRenderTarget::OnEndOfFrame() {
    auto* const quad = Owner().Find<UITextureQuad>();
    if (!clipAreaCamera_ || !quad) return;
    for (const Ref<Node>& object : cameraObjects_)
        if (object) object->SetLayerRecursively(layerToRenderTo_);
    clipAreaCamera_->layers = 1u << (layerToRenderTo_ & 31);
    LetTouchesThrough();
    FitCamera(*quad);
}

void UIClipAreaTempRenderTarget::LetTouchesThrough() const {
    if (UICamera* const touches = UICamera::FindCameraForLayer(Owner().layer))
        touches->eventReceiverMask |= 1u << (layerToRenderTo_ & 31);
}

void UIClipAreaTempRenderTarget::FitCamera(UITextureQuad& quad) {
    const Vector2 size = UIElementExtensions::GetElementSize(*this);
    const int width = std::max(int(size.x), 1), height = std::max(int(size.y), 1);
    clipAreaCamera_->height = size.y;
    if (tempRenderTexture_ && tempRenderTexture_->Width() == width &&
        tempRenderTexture_->Height() == height)
        return;
    tempRenderTexture_ = std::make_shared<Target>(width, height);
    clipAreaCamera_->target = tempRenderTexture_;
    quad.SetTexture(tempRenderTexture_);
}

void UIClipAreaTempRenderTarget::OnDestroyed() {
    if (clipAreaCamera_) clipAreaCamera_->target = nullptr;
}
