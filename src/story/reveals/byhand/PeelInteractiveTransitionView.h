// All that changes is one sticker that lies over the new look, and is pulled off.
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
    Ref<Node> sticker_;  // it stands below this
    TemplatePath peelSprite_;
    Colour backSideTint_{0.6f, 0.7f, 0.7f, 1};
    Rect part_;  // of the picture, where the sticker lies
    Ref<PeelSprite> peelSpriteInstance_;
};
