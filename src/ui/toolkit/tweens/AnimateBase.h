// Base class of components that animate a value along a curve.
#pragma once
#include "engine/node/component.h"
#include "foundation/fibers/fiber.h"
#include "foundation/records/members.h"
#include "foundation/values/curve.h"

template <class T> class AnimateBase : public Component {
public:
    void Members(MemberList& m) override {
        m("duration", duration);
        m("curve", curve);
    }
    virtual Routine Play(T value) = 0;

    float duration = 0;  // seconds
    Curve curve;         // may overshoot

protected:
    T VectorInterpolation(T from, T to, float t) const { return LerpNoClamp(from, to, curve(t)); }
};
