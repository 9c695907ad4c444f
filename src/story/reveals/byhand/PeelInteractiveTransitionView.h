// Shows the old look as a single sticker over the new one, which the player pulls off.
#pragma once
#include "InteractiveTransitionView.h"
#include "engine/node/template_path.h"
#include "foundation/values/colour.h"
#include "foundation/values/rect.h"

class PeelSprite;
class TextureImage;

class PeelInteractiveTransitionView final : public InteractiveTransitionView {
public:
    void Members(MemberList& m) override;
    void SetTextures(const InteractiveCustomizationTransitionAnimationData& textures) override;

    float WorkLeft() const override;
    std::vector<Vector2> NextStroke() override;

private:
    Routine Reveal() override;
    void ShowHint() override;
    Vector2 HintStart() const;

    Ref<TextureImage> fullScreenRawImage_;
    Ref<Node> sticker_;  // parent of the sticker
    TemplatePath peelSprite_;
    Colour backSideTint_{0.6f, 0.7f, 0.7f, 1};
    Rect part_;  // the part of the picture that the sticker covers
    Ref<PeelSprite> peelSpriteInstance_;
};
