// "+5" where something was collected: it pops in, may count up while it shakes, and goes. Who made
// it destroys it.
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

    void Animate();  // from the next update on
    bool IsAnimating() const { return !fiber_.IsTerminated(); }
    bool IsStillCounting() const { return currentAmount_ < float(amount) || extraDelayLeft_ > 0; }

    int amount = 0;  // may rise while it counts. Below 0 it is shown at once

private:
    static Routine Run(Ref<AmountChangeEffect> effect);
    Routine Show();
    bool CountStep();  // false when it has waited long enough
    Routine Hide();
    Routine ScaleDown();
    Routine Fade();
    void ShowNumber(int number);
    bool CountsUp() const { return useCountUpAnimation_ && amount > 0; }

    Ref<Text> rewardText_;
    Ref<Image> icon_;  // or none
    float showDuration_ = 0, hideDuration_ = 0;
    bool useShowAnimation_ = false, useFadeAnimation_ = false, useMoveAnimation_ = false,
         useScaleDownAnimation_ = false, useCountUpAnimation_ = false;
    Curve showCurve_, fadeCurve_, moveCurve_, scaleDownCurve_;
    Vector3 movePosition_;
    Curve animateCountUpCurve_;  // tens a second, by the whole amount
    float counterGraceTime_ = 0;
    float shakeDuration_ = 0, shakeAmount_ = 0;
    int shakeTremor_ = 0;

    float currentAmount_ = 0, extraDelayLeft_ = 0;
    int shownNumber_ = 0;
    Fiber fiber_{FiberBucket::Manual}, shakeFiber_;
};
