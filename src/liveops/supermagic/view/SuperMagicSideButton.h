// The side button of super magic: chained until the feature opens, then a ring that fills with each
// win.
#pragma once
#include "engine/motion/figure.h"
#include "foundation/fibers/fiber.h"
#include "liveops/progression/ProgressionFeatureButton.h"
#include "liveops/supermagic/ISuperMagic.h"

class FeatureButtonBounceAnimator;
class RadialProgressBar;

class SuperMagicFeatureButton : public ProgressionFeatureButton {
public:
    void Members(MemberList& m) override;

    void Show(const ISuperMagic& superMagic);  // without animation
    Routine AnimateProgress(const ISuperMagic& superMagic);
    void WiggleChains() const;

private:
    static Routine Animate(Ref<SuperMagicFeatureButton> button, const ISuperMagic* superMagic);
    void ShowCount(const ISuperMagic& superMagic) const;
    void ShowIcon(bool isHeld);
    static Routine ReturnToIdle(Ref<SuperMagicFeatureButton> button);

    Ref<RadialProgressBar> radialProgressBar_;
    Ref<Figure> icon_;
    Ref<Text> progressText_;
    Ref<FeatureButtonBounceAnimator> bounce_;
    Ref<ClipPlayer> chains_;
    std::string idleAnimationName_, cycleAnimationName_, doubleMagicSkin_ = "SuperVersion";
    Fiber returningToIdle_;
};

class SuperMagicSideButton : public IFeatureSideButtonFactory, public IFeatureSideButtonAnimator {
public:
    static constexpr auto path = "SuperMagic/SuperMagicFeatureButton";

    SuperMagicSideButton(ISuperMagic& superMagic, const ISuperMagicPreviewQuery& preview,
                         IFeatureSideButtonAnimatorRegistry& animators);

    Event<> Pressed;  // only if the feature is open
    // Call this before the intro, so that the player sees the feature open.
    Routine BreakChains();

    std::string Id() const override { return "SuperMagic"; }
    bool CanBeShown() const override {
        return superMagic_.IsFeatureAvailable() || preview_.CanShowPreview();
    }
    FeatureSideButtonInstance* CreateInstance(Node& parent) override;
    void DestroyInstance(FeatureSideButtonInstance& instance) override;
    bool IsOutdated(const FeatureSideButtonInstance&) const override {
        return wasAvailable_ != superMagic_.IsFeatureAvailable();
    }

    Column GetColumn() const override { return Column::Left; }
    float GetVerticalPosition() const override { return button_->Owner().WorldPosition().y; }
    bool HasAnimationsToPlay() const override { return hasAnimationsToPlay_; }
    Routine PlayAnimations() override;
    void StopAnimations() override;

private:
    void OnPressed();

    ISuperMagic& superMagic_;
    const ISuperMagicPreviewQuery& preview_;
    IFeatureSideButtonAnimatorRegistry& animators_;
    Ref<SuperMagicFeatureButton> button_;
    bool wasAvailable_ = false, hasAnimationsToPlay_ = false;
    Connection pressed_;
    const Connection progressChanged_, lost_;
};
