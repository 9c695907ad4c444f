// Takes a picture of the place before a change and one after it, and lets the player remove the
// differences by hand. The place is paused meanwhile.
#pragma once
#include "IInteractiveTransitionView.h"
#include "engine/draw/texture.h"
#include "engine/images/bitmap.h"
#include "engine/node/object.h"
#include "story/customization/choosing/ICustomizationTransitionController.h"

struct ICharacterAnimationController;
struct IDeviceTier;
struct ILocationCamera;
struct IPauseController;
struct IView;
struct IViewStack;
class LookPreloader;

struct IInteractiveCustomizationTransitionAssets {
    virtual ~IInteractiveCustomizationTransitionAssets() = default;
    virtual IInteractiveTransitionView& CreatePaintInteractiveTransitionView() = 0;
    virtual IInteractiveTransitionView& CreatePeelInteractiveTransitionView() = 0;
    virtual IInteractiveTransitionView& CreateTapInteractiveTransitionView() = 0;
};

struct InteractiveCustomizationTransitionAssets final : IInteractiveCustomizationTransitionAssets {
    IInteractiveTransitionView& CreatePaintInteractiveTransitionView() override;
    IInteractiveTransitionView& CreatePeelInteractiveTransitionView() override;
    IInteractiveTransitionView& CreateTapInteractiveTransitionView() override;
};

struct InteractiveTransitionServices {
    IPauseController& pauseController;
    ILocationCamera& locationCamera;
    IViewStack& viewStack;
    const IDeviceTier& deviceTier;
    ICharacterAnimationController& characterAnimationController;
    LookPreloader& looks;
};

class InteractiveCustomizationTransitionAnimator final : public ICustomizationTransitionAnimator {
public:
    struct Options {
        std::string tutorialText;
        float differencesTolerance;
        bool interruptedSkip;
    };
    InteractiveCustomizationTransitionAnimator(InteractiveCustomizationTransitionType type,
                                               const InteractiveTransitionServices& services,
                                               CustomizationTransition transition, Options wish);

    // "InteractiveCustomizationPaint" and so on, as scenes name them.
    static constexpr std::string_view EffectIDPrefix = "InteractiveCustomization";
    static std::string GetEffectID(InteractiveCustomizationTransitionType type);
    static std::vector<std::string> IterateAnimationTypes();
    static std::optional<InteractiveCustomizationTransitionType>
    IsInteractiveCustomizationTransition(std::string_view effectId);

    Routine PlaySwapAnimation() override;
    Routine PlayPostSwapAnimation() override { co_return; }
    void CleanUp() override;
    const std::string& EffectID() const override { return effectId_; }
    bool IsSkippable() const override { return isSkippable_; }

    // The parts of one picture that differ from the other. Everything else is transparent.
    static Bitmap Differences(const Bitmap& of, const Bitmap& from, float tolerance);

private:
    void Pause();
    void Resume();
    IInteractiveTransitionView& CreateView();
    bool Setup(IInteractiveTransitionView& view);
    std::shared_ptr<Target> TakePicture() const;
    void ChangeLook();
    Routine Play(IInteractiveTransitionView& view);

    const InteractiveCustomizationTransitionType interactionType_;
    const std::string effectId_;
    const InteractiveTransitionServices services_;
    const CustomizationTransition transition_;
    const Options options_;
    InteractiveCustomizationTransitionAssets assets_;
    InteractiveCustomizationTransitionAnimationData animationData_;
    Ref<IView> viewInstance_;
    bool isSkippable_ = false;
};

class InteractiveCustomizationTransitionAnimatorFactory final
    : public ICustomizationTransitionAnimatorFactory {
public:
    explicit InteractiveCustomizationTransitionAnimatorFactory(
        const InteractiveTransitionServices& services)
        : services_(services) {}
    std::shared_ptr<ICustomizationTransitionAnimator> CreateAnimator(
        const CustomizationTransition& transition) override;

private:
    const InteractiveTransitionServices services_;
};
