// What side buttons do when something has happened to their feature: they bounce, and tokens fly
// into them.
#pragma once
#include "foundation/values/curve.h"
#include "ui/views/widgets/AnimatedWidget.h"

class CanvasGroup;
class Text;

class FeatureButtonBounceAnimator : public AnimatedWidget {
public:
    void Members(MemberList& m) override;
    // Afterwards the button has its size of now, also when this is cut short. One that bounces goes
    // on doing so.
    void Animate();
    bool IsRunning() const { return !animationFiber_.IsTerminated(); }
    void Stop() { animationFiber_.Terminate(); }

private:
    Routine Bounce() const;

    Ref<Node> buttonTransform_;
    Curve bounceAnimationCurve_;  // 0 is its size, 1 twice as much
    float bounceAnimationDuration_ = 0, delayBetweenFlyAndBounce_ = 0;
};

// Something pops out, flies along a curve and fades. It ends hidden, however it ends.
class FeatureButtonTokenVisualAnimator : public AnimatedWidget {
public:
    void Members(MemberList& m) override;
    void Animate();  // one that flies goes on
    Routine RunAnimation() const;

private:
    using Self = Ref<const FeatureButtonTokenVisualAnimator>;
    static Routine Fly(Self self);
    Routine PopOut() const;
    Routine FlyToDestination() const;
    void Show(bool shown) const;

    Ref<Node> origin_, moveInPosition_, bezierPoint_, destination_;  // the places on its way
    Ref<Node> tokenVisuals_;
    Ref<CanvasGroup> canvasGroup_;
    Curve moveInAnimationCurve_, moveAnimationsCurve_, fadeAnimationCurve_,
        spawnScaleAnimationCurve_;
    float spawnDuration_ = 0, moveDuration_ = 0, delayBeforeMove_ = 0;
};

// "+ 5"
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
    void Animate(int tokensGiven);  // a flight that goes on only gets another amount
    Routine AnimateTokens(int tokensGiven) const;

private:
    using Self = Ref<const FeatureButtonFlyingTokensAnimator>;
    static Routine Fly(Self self);

    Ref<FeatureButtonTokenVisualAnimator> tokenAnimator_;
    Ref<FeatureButtonTokenLabelAnimator> labelAnimator_;
    float delayBetweenAnimations_ = 0;
};
