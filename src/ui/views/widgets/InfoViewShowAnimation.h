// Pops the parts of a view in, one after another.
#pragma once
#include "AnimatedWidget.h"
#include "foundation/values/curve.h"
#include "foundation/values/vector.h"

class InfoViewShowAnimation : public AnimatedWidget {
public:
    void Members(MemberList& m) override;
    void OnCreated() override;
    void OnFirstRun() override;

    void AnimateInfoView();  // if it's already running, it starts again
    void Actions(ActionList& a) override;

private:
    Routine Animate() const;
    Routine AnimatePivot(Ref<Node> currentPivot, Vector3 size, float delay) const;

    std::vector<Ref<Node>> animatePivots_;
    std::vector<Vector3> sizes_;  // the scales to which they grow
    Curve animationCurve_;
    float singleAnimationDuration_ = 0, delayBetweenAnimations_ = 0;
    bool autoShow_ = false;
};
