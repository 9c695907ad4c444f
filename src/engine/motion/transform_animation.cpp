#include "transform_animation.h"

#include "foundation/time/clock.h"

#include <algorithm>
#include <cmath>

namespace {
template <class Set> Routine AnimateNode(Ref<Node> node, Vector3 from, Vector3 to, Curve curve,
                                         float duration, Set set) {
    co_yield FiberAnimation::Animate(duration, std::move(curve), [=](float part) {
        if (node) set(*node, from + (to - from) * part);
    });
}
}  // namespace

Routine FiberAnimation::ScaleTransform(Ref<Node> node, Vector3 from, Vector3 to, Curve curve,
                                       float duration) {
    return AnimateNode(node, from, to, std::move(curve), duration,
                       [](Node& shown, Vector3 scale) { shown.scale = scale; });
}

Routine FiberAnimation::MoveTransform(Ref<Node> node, Vector3 from, Vector3 to, Curve curve,
                                      float duration) {
    return AnimateNode(node, from, to, std::move(curve), duration,
                       [](Node& shown, Vector3 place) { shown.SetWorldPosition(place); });
}

Routine FiberAnimation::MoveLocalTransform(Ref<Node> node, Vector3 from, Vector3 to, Curve curve,
                                           float duration) {
    return AnimateNode(node, from, to, std::move(curve), duration,
                       [](Node& shown, Vector3 place) { shown.position = place; });
}

Routine FiberAnimation::LocalScaleAnimation(Ref<Node> node, Curve curve, float duration,
                                            float towards) {
    if (!node) co_return;
    const Vector3 base = node->scale;
    for (float time = 0; time < duration; time += frameClock.step) {
        const float part = time / duration;
        node->scale = base * (curve(part) * LerpNoClamp(1, towards, part));
        co_yield NextStep;
        if (!node) co_return;
    }
    node->scale = base * (curve(1) * towards);
}

Routine FiberAnimation::RotateTransform(Ref<Node> node, Vector3 fromAngles, Vector3 toAngles,
                                        Curve curve, float duration) {
    return AnimateNode(
        node, fromAngles, toAngles, std::move(curve), duration,
        [](Node& shown, Vector3 angles) { shown.rotation = Quaternion::FromAngles(angles); });
}

Routine FiberAnimation::RotateTransform(Ref<Node> node, Quaternion from, Quaternion to, Curve curve,
                                        float duration) {
    co_yield Animate(duration, std::move(curve), [=](float part) {
        if (node) node->rotation = Slerp(from, to, std::clamp(part, 0.0f, 1.0f));
    });
}

// ---------------------------------------------------------------- shaking
Routine FiberAnimation::ShakeLocalPosition(Ref<Node> node, Vector3 atPosition, Curve curve,
                                           float duration, float amount, float tremor,
                                           float phase) {
    co_yield OnExit([=] {
        if (node) node->position = atPosition;
    });
    co_yield Animate(duration, std::move(curve), [=](float part) {
        if (node)
            node->position = atPosition + Vector3(std::sin(tremor * part + phase),
                                                  std::cos(phase + tremor * part * 0.6f), 0) *
                                              (amount * part);
    });
}

Routine FiberAnimation::ShakeDecreasingLocalPosition(Ref<Node> node, float duration, float amount,
                                                     float tremor, float phase) {
    if (node)
        co_yield ShakeLocalPosition(node, node->position, Curve::Linear(0, 1, 1, 0), duration,
                                    amount, tremor, phase);
}
