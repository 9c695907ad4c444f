// Makes the image of an arrow bounce. Nothing else may move its node.
#pragma once
#include "engine/node/component.h"
#include "foundation/fibers/fiber.h"
#include "foundation/values/curve.h"

class TutorialArrowBounce : public Component {
public:
    void Members(MemberList& m) override;
    void OnCreated() override { fiber_.Start(Bounce()); }
    void OnUpdate() override { fiber_.Step(); }

private:
    Routine Bounce();

    Curve bounceCurve_;
    float bounceDistance_ = 20;
    Fiber fiber_{FiberBucket::Manual};
};
