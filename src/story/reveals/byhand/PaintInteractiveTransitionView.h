// Shows the old look over the new one, and a finger rubs it away: dust, soot, old paint.
#pragma once
#include "InteractiveTransitionView.h"
#include "PaintMask.h"
#include "engine/draw/material.h"

#include <optional>

class Particles;
class SoundEffectTrigger;
class TextureImage;

class PaintInteractiveTransitionView final : public InteractiveTransitionView {
public:
    static void AddShaders();
    void Members(MemberList& m) override;
    void SetTextures(const InteractiveCustomizationTransitionAnimationData& textures) override;

    float WorkLeft() const override { return mask_ ? mask_->Left() : 1; }
    std::vector<Vector2> NextStroke() override;

private:
    Routine Reveal() override;
    void ShowHint() override;
    Routine Setup();
    void CompleteUnreachable();
    void Paint();
    bool TryPaint(Vector2 pointer);
    void PlayStrokeEffects(Vector2 pointer);

    Ref<TextureImage> image_;
    Ref<Particles> dust_;  // whirls up under the finger
    Ref<SoundEffectTrigger> strokeSound_;
    std::shared_ptr<const Bitmap> overlayPixels_;
    std::optional<PaintMask> mask_;
    std::shared_ptr<Texture> maskTexture_;
    SharedMaterial material_;
    std::optional<Vector2> lastPointer_;  // the last position of the finger, while it's held
    float distanceWithoutSound_ = 0;      // fraction of the picture
    Rect visiblePart_{0, 0, 1, 1};
};
