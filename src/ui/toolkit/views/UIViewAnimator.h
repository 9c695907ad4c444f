// Animates a part of a view when the view opens and closes.
#pragma once
#include "engine/node/node.h"
#include "foundation/fibers/routine.h"
#include "foundation/values/curve.h"

class UIViewAnimator : public Component {
public:
    virtual Routine AnimateIn() = 0;
    virtual Routine AnimateOut() = 0;
    // If false, only the first animator of its class runs in each view.
    virtual bool SupportsMultiplePerView() const { return true; }
};

// Scales one node, and fades another one that has a Group. The curves' times are in seconds.
class UICurveAnimator : public UIViewAnimator {
public:
    void Members(MemberList& m) override;
    Routine AnimateIn() override { return Play(scaleIn_, alphaIn_); }
    Routine AnimateOut() override { return Play(scaleOut_, alphaOut_); }

private:
    Routine Play(const Curve& scale, const Curve& alpha) const;

    Ref<Node> scaledNode_, fadedNode_;
    Curve scaleIn_, scaleOut_, alphaIn_, alphaOut_;
};
