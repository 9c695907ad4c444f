// Splits a change into pieces. Taps remove pieces of the old look, or add pieces of the new one.
#pragma once
#include "InteractiveTransitionView.h"
#include "engine/node/template_path.h"

class SoundEffectTrigger;
class TapSprite;
class TextureImage;

class TapInteractiveTransitionView final : public InteractiveTransitionView {
public:
    void Members(MemberList& m) override;
    void Actions(ActionList& a) override;  // "PlaceAll"

    void Init(InteractiveCustomizationTransitionType interaction,
              const std::string& tutorialText) override;
    void SetTextures(const InteractiveCustomizationTransitionAnimationData& textures) override;
    bool RequireAfterTexture() const override { return IsTapToPlace(); }
    bool BeforeTextureShouldBeDifferences() const override { return !IsTapToPlace(); }

    float WorkLeft() const override;
    std::vector<Vector2> NextStroke() override;

private:
    bool IsTapToPlace() const {
        return interactionType_ == InteractiveCustomizationTransitionType::TapToPlace;
    }
    void GenerateSprites(std::shared_ptr<const Texture> texture, const Bitmap& pixels);
    Routine Reveal() override;
    void ShowHint() override;
    void ShowSprites();
    void CompleteUnreachable();
    void HandleTap();
    void PlayTapSound() const;
    void PlaceAll();
    const TapSprite* NextSprite() const;  // the first one that hasn't been tapped, or null

    Ref<TextureImage> beforeImage_, afterImage_;
    Ref<Node> pieces_, outlines_;  // parents of the pieces and their outlines
    Ref<Node> skipButton_;         // places all remaining pieces
    TemplatePath sprite_, outlineSprite_;
    Ref<SoundEffectTrigger> placeSound_, removeSound_;
    std::vector<Ref<TapSprite>> tapSprites_;
};
