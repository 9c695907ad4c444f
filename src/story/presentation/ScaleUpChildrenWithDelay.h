// Makes the parts of a view appear one after another, and disappear in the same order.
#pragma once
#include "engine/node/node.h"
#include "foundation/fibers/fiber.h"
#include "foundation/values/curve.h"
#include "ui/views/canvas/ICanvasViewAnimation.h"

class ScaleUpChildrenWithDelay final : public Component, public IViewAnimation {
public:
    void Members(MemberList& m) override;
    Routine AnimateIn() override;
    Routine AnimateOut() override;

private:
    Routine ScaleChild(Ref<Node> child, Vector3 from, Vector3 to, Curve curve, float delay) const;

    float stagger_ = 0.1f, scaleUpDuration_ = 0.2f;  // seconds
    Curve curve_, curveOut_;
};
