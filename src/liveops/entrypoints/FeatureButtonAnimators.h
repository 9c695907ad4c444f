// The animations of side buttons, for when something has happened in their feature: they bounce,
// and tokens fly into them.
#pragma once
#include "foundation/values/curve.h"
#include "ui/views/widgets/AnimatedWidget.h"

class CanvasGroup;
class Text;

class FeatureButtonBounceAnimator : public AnimatedWidget {
public:
    void Members(MemberList& m) override;
    // Returns the button to its current size at the end, even if the animation is cut short. Does
    // nothing if the button is already bouncing.
    void Animate();
    bool IsRunning() const { return !animationFiber_.IsTerminated(); }
    void Stop() { animationFiber_.Terminate(); }

private:
    Routine Bounce() const;

    Ref<Node> buttonTransform_;
    Curve bounceAnimationCurve_;  // 0 is the normal size, 1 is twice as large
    float bounceAnimationDuration_ = 0, delayBetweenFlyAndBounce_ = 0;
};

// A token that pops out, flies along a curve and fades. It's hidden at the end, even if the
// animation is cut short.
class FeatureButtonTokenVisualAnimator : public AnimatedWidget {
public:
    void Members(MemberList& m) override;
    void Animate();  // does nothing if it's already flying
    Routine RunAnimation() const;

private:
    using Self = Ref<const FeatureButtonTokenVisualAnimator>;
    static Routine Fly(Self self);
    Routine PopOut() const;
    Routine FlyToDestination() const;
    void Show(bool shown) const;

    Ref<Node> origin_, moveInPosition_, bezierPoint_,
        destination_;  // the points of its flight path
    Ref<Node> tokenVisuals_;
    Ref<CanvasGroup> canvasGroup_;
    Curve moveInAnimationCurve_, moveAnimationsCurve_, fadeAnimationCurve_,
        spawnScaleAnimationCurve_;
    float spawnDuration_ = 0, moveDuration_ = 0, delayBeforeMove_ = 0;
};

// A token with a text such as "+ 5".
class FeatureButtonTokenLabelAnimator : public FeatureButtonTokenVisualAnimator {
public:
    void Members(MemberList& m) override;
    void SetAmount(int amount) const;

private:
    Ref<Text> amountOfTokens_;
};

class FeatureButtonFlyingTokensAnimator : public AnimatedWidget {
public:
    void Members(MemberList& m) override;
    void Initialize(int tokensGiven) const;
    void Animate(int tokensGiven);  // if tokens are already flying, only changes the amount
    Routine AnimateTokens(int tokensGiven) const;

private:
    using Self = Ref<const FeatureButtonFlyingTokensAnimator>;
    static Routine Fly(Self self);

    Ref<FeatureButtonTokenVisualAnimator> tokenAnimator_;
    Ref<FeatureButtonTokenLabelAnimator> labelAnimator_;
    float delayBetweenAnimations_ = 0;
};
