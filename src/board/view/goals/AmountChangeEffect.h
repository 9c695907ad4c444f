// Shows "+5" where something was collected. It pops up, may count up while it shakes, and vanishes.
// Its creator must destroy it.
#pragma once
#include "engine/node/node.h"
#include "foundation/fibers/fiber.h"
#include "foundation/values/curve.h"

class Image;
class Text;

class AmountChangeEffect : public Component {
public:
    void Members(MemberList& m) override;
    void OnUpdate() override;

    void Animate();  // starts with the next update
    bool IsAnimating() const { return !fiber_.IsTerminated(); }
    bool IsStillCounting() const { return currentAmount_ < float(amount) || extraDelayLeft_ > 0; }

    int amount = 0;  // may rise while it counts; if negative, it's shown at once

private:
    static Routine Run(Ref<AmountChangeEffect> effect);
    Routine Show();
    bool CountStep();  // returns false once the full number was shown long enough
    Routine Hide();
    Routine ScaleDown();
    Routine Fade();
    void ShowNumber(int number);
    bool CountsUp() const { return useCountUpAnimation_ && amount > 0; }

    Ref<Text> rewardText_;
    Ref<Image> icon_;  // may be null
    float showDuration_ = 0, hideDuration_ = 0;
    bool useShowAnimation_ = false, useFadeAnimation_ = false, useMoveAnimation_ = false,
         useScaleDownAnimation_ = false, useCountUpAnimation_ = false;
    Curve showCurve_, fadeCurve_, moveCurve_, scaleDownCurve_;
    Vector3 movePosition_;
    Curve animateCountUpCurve_;  // speed in tens per second, depending on the full amount
    float counterGraceTime_ = 0;
    float shakeDuration_ = 0, shakeAmount_ = 0;
    int shakeTremor_ = 0;

    float currentAmount_ = 0, extraDelayLeft_ = 0;
    int shownNumber_ = 0;
    Fiber fiber_{FiberBucket::Manual}, shakeFiber_;
};
