// Wipes a place from its old look to the new one. Both are drawn in each frame: right before a
// camera draws, everything that changes gets the look that this camera has to show.
#pragma once
#include "foundation/events/event.h"
#include "story/customization/choosing/ICustomizationTransitionController.h"
#include "story/rendering/textures/ITextureLoader.h"
#include "story/reveals/IMaskedReveal.h"

class LookPreloader;
class RevealOverlayController;
struct ICustomizationModel;
struct ILocationCamera;
struct ILocationSwitcher;
struct IRevealLayerUtility;
struct ISecondaryLocationCamera;

struct WipeServices {
    WipeServices(RevealOverlayController& overlay, ILocationCamera& primaryCamera,
                 ISecondaryLocationCamera& secondaryCamera, ILocationSwitcher& locations,
                 ICustomizationModel& model, IRevealLayerUtility& layers, LookPreloader& looks,
                 ITextureLoader& textures, const ITextureDatabaseIdProvider& textureIds)
        : overlay(overlay),
          primaryCamera(primaryCamera),
          secondaryCamera(secondaryCamera),
          locations(locations),
          model(model),
          layers(layers),
          looks(looks),
          textures(textures),
          textureIds(textureIds) {}

    RevealOverlayController& overlay;
    ILocationCamera& primaryCamera;
    ISecondaryLocationCamera& secondaryCamera;
    ILocationSwitcher& locations;
    ICustomizationModel& model;
    IRevealLayerUtility& layers;
    LookPreloader& looks;
    ITextureLoader& textures;
    const ITextureDatabaseIdProvider& textureIds;
};

// There is only one of these, so everything that changes together is wiped together.
class WipePropTransitionAnimator final : public ICustomizationTransitionAnimator,
                                         public IMaskedReveal {
public:
    static constexpr const char* EFFECT_ID_DEFAULT = "PropWipe";

    explicit WipePropTransitionAnimator(const WipeServices& services) : services_(services) {}

    void SetAnimation(const std::string& effectType);  // "PropWipeDissolve"
    void AddCustomizable(const CustomizationTransition& change) { items_.push_back(change); }
    static std::vector<std::string> IterateAnimationTypes();
    RevealOverlayAnimation MaskAnimation() const override { return animation_; }

    Routine PlaySwapAnimation() override;
    Routine PlayPostSwapAnimation() override { co_return; }
    void CleanUp() override;
    const std::string& EffectID() const override;
    bool IsSkippable() const override { return false; }

private:
    void ShowBefore() { Show(&CustomizationTransition::fromVariation); }
    void ShowAfter() { Show(&CustomizationTransition::toVariation); }
    void Show(OptionalId CustomizationTransition::* look);
    Routine LoadLooks(EnumeratorResult<bool> areThere);
    Routine LoadTextures(EnumeratorResult<bool> areThere);
    void Uncover();

    const WipeServices services_;
    std::vector<CustomizationTransition> items_;
    RevealOverlayAnimation animation_ = RevealOverlayAnimation::HorizontalMask;
    std::vector<std::shared_ptr<void>> suppressedAnimations_;
    // Keeps the looks' textures in memory, because otherwise each change would load them again.
    std::vector<SharedTexture> textures_;
    Connection primaryCamera_, secondaryCamera_;
    bool isCovered_ = false;
};

class PropCustomizationTransitionAnimatorFactory final
    : public ICustomizationTransitionAnimatorFactory {
public:
    explicit PropCustomizationTransitionAnimatorFactory(const WipeServices& services)
        : wipePropTransitionAnimator_(std::make_shared<WipePropTransitionAnimator>(services)) {}
    std::shared_ptr<ICustomizationTransitionAnimator> CreateAnimator(
        const CustomizationTransition& transition) override;

private:
    const std::shared_ptr<WipePropTransitionAnimator> wipePropTransitionAnimator_;
};
