#include "TapInteractiveTransitionView.h"

#include "InteractiveTransitionTutorialHandController.h"
#include "TapSprite.h"
#include "TextureAnalysis.h"
#include "engine/canvas/image.h"
#include "engine/input/input.h"
#include "engine/node/rectangle.h"
#include "foundation/fibers/fiber_helper.h"
#include "story/media/SoundEffectTrigger.h"

#include <algorithm>

namespace {
constexpr int minSize = 32;  // pixels of the picture
constexpr float secondsAtEnd = 0.15f;

void Show(TextureImage& image, std::shared_ptr<const Texture> texture) {
    image.texture = std::move(texture);
    image.Owner().SetActive(image.texture != nullptr);
}

// Anchors the node to this part of the picture, whatever the picture's size.
void AnchorTo(Node& node, const TextureAnalysis::Extents& extents) {
    Placement place;
    place.anchorLow = {extents.xmin, extents.ymin};
    place.anchorHigh = {extents.xmax, extents.ymax};
    node.GetRectangle().Write(place);
}
}  // namespace

void TapInteractiveTransitionView::Members(MemberList& m) {
    InteractiveTransitionView::Members(m);
    m("beforeImage", beforeImage_);
    m("afterImage", afterImage_);
    m("pieces", pieces_);
    m("outlines", outlines_);
    m("skipButton", skipButton_);
    m("sprite", sprite_);
    m("outlineSprite", outlineSprite_);
    m("placeSound", placeSound_);
    m("removeSound", removeSound_);
}

void TapInteractiveTransitionView::Actions(ActionList& a) {
    a("PlaceAll", [this] { PlaceAll(); });
}

void TapInteractiveTransitionView::Init(InteractiveCustomizationTransitionType interaction,
                                        const std::string& tutorialText) {
    InteractiveTransitionView::Init(interaction, tutorialText);
    if (!IsTapToPlace() && skipButton_) skipButton_->Destroy();
}

// ---------------------------------------------------------------- the pieces
void TapInteractiveTransitionView::SetTextures(
    const InteractiveCustomizationTransitionAnimationData& textures) {
    Show(*beforeImage_, textures.BeforeTexture);
    Show(*afterImage_, textures.AfterTexture);
    afterImage_->Owner().SetActive(false);
    if (!textures.DifferencesGenerated) return;
    if (IsTapToPlace() && textures.AfterPixels)
        GenerateSprites(textures.AfterTexture, *textures.AfterPixels);
    else if (textures.BeforePixels)
        GenerateSprites(textures.BeforeTexture, *textures.BeforePixels);
}

void TapInteractiveTransitionView::GenerateSprites(std::shared_ptr<const Texture> texture,
                                                   const Bitmap& pixels) {
    for (const auto& piece : TextureAnalysis::FindSprites(pixels, minSize)) {
        const TextureAnalysis::Extents at = piece.CalculateNormalisedSize();
        Node& node = *sprite_.Copy(*pieces_);
        AnchorTo(node, at);
        node.SetActive(false);
        TapSprite& sprite = *node.Find<TapSprite>();
        sprite.Renderer().texture = texture;
        sprite.Renderer().part = {at.xmin, 1 - at.ymax, at.xmax - at.xmin, at.ymax - at.ymin};
        sprite.NormalisedPos = {(at.xmin + at.xmax) / 2, (at.ymin + at.ymax) / 2};
        if (outlineSprite_ && IsTapToPlace()) {
            sprite.Outline = outlineSprite_.Copy(*outlines_);
            AnchorTo(*sprite.Outline, at);
            sprite.Outline->SetActive(false);
        }
        tapSprites_.emplace_back(sprite);
    }
}

void TapInteractiveTransitionView::ShowSprites() {
    if (!IsTapToPlace()) beforeImage_->Owner().SetActive(false);
    afterImage_->Owner().SetActive(false);
    for (const Ref<TapSprite>& sprite : tapSprites_) {
        sprite->Owner().SetActive(true);
        sprite->Init(IsTapToPlace());
    }
}

// ---------------------------------------------------------------- the player
Routine TapInteractiveTransitionView::Reveal() {
    ShowSprites();
    ResetIdleTime();
    for (bool isDone = false; !isDone; co_yield NextStep) {
        isDone = std::ranges::all_of(tapSprites_, [](const auto& one) { return one->IsDone(); });
        CompleteUnreachable();
        HandleTap();
        if (NextSprite()) CountIdleTime();
    }
    co_yield FiberHelper::Wait(secondsAtEnd);
    beforeImage_->Owner().SetActive(false);
    for (const Ref<TapSprite>& sprite : std::exchange(tapSprites_, {})) sprite->Owner().Destroy();
}

// If the window has become narrower, triggers the pieces that can't be reached any more.
void TapInteractiveTransitionView::CompleteUnreachable() {
    const Rect seen = Frame().Seen();
    for (const Ref<TapSprite>& sprite : tapSprites_)
        if (!seen.Contains(sprite->NormalisedPos)) sprite->Trigger();
}

// A tap hits everything at the point where the finger is lifted.
void TapInteractiveTransitionView::HandleTap() {
    const Press& press = input[PointerButton::Left];
    if (!press.wentUp || press.lost || !IsTouchable()) return;
    bool hasHit = false;
    for (const Ref<TapSprite>& sprite : tapSprites_) hasHit |= sprite->HandleInput(input.pointer);
    if (hasHit) PlayTapSound();
}

void TapInteractiveTransitionView::PlayTapSound() const {
    const Ref<SoundEffectTrigger>& sound = IsTapToPlace() ? placeSound_ : removeSound_;
    if (sound) sound->PlayWithRisingPitch();
}

void TapInteractiveTransitionView::PlaceAll() {
    if (!NextSprite() || !AwaitsAnswer()) return;
    for (const Ref<TapSprite>& sprite : tapSprites_) sprite->Trigger();
    PlayTapSound();
}

const TapSprite* TapInteractiveTransitionView::NextSprite() const {
    for (const Ref<TapSprite>& sprite : tapSprites_)
        if (sprite->IsWaitingForInput()) return sprite.Get();
    return nullptr;
}

void TapInteractiveTransitionView::ShowHint() {
    tutorialHandController_->ShowTapGesture(NextSprite()->NormalisedPos);
}

float TapInteractiveTransitionView::WorkLeft() const {
    const auto left = std::ranges::count_if(
        tapSprites_, [](const auto& one) { return one->IsWaitingForInput(); });
    return tapSprites_.empty() ? 0 : float(left) / float(tapSprites_.size());
}

std::vector<Vector2> TapInteractiveTransitionView::NextStroke() {
    if (const TapSprite* const next = NextSprite()) return {next->NormalisedPos};
    return {};
}
