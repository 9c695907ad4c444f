#include "CameraShaker.h"

#include "foundation/fibers/fiber_animation.h"
#include "ui/toolkit/input/UICamera.h"

#include <cmath>

Vector2 CameraShaker::RestPositionOf(const Node& camera) {
    return positions.try_emplace(camera.Number(), Vector2(camera.position)).first->second;
}

void CameraShaker::MoveAll(Vector2 offset) {
    for (const UICamera* const one : UICamera::AllCameras()) {
        const Camera* const camera = one->cachedCamera();
        if (!camera || screenSize.y <= 0) continue;
        const float pixel = camera->height / screenSize.y;
        Node& node = one->Owner();
        const Vector2 rest = RestPositionOf(node);
        node.position = {rest.x + std::nearbyint(offset.x / pixel) * pixel,
                         rest.y + std::nearbyint(offset.y / pixel) * pixel, node.position.z};
    }
}

Routine CameraShaker::ShakeDecreasing(float duration, float amount, float tremor, float phase,
                                      bool reverse) {
    MoveAll({});  // remembers the rest position of each camera
    co_yield OnExit([] {
        isShaking = false;
        MoveAll({});
        positions.clear();  // the cameras may be moved before the next shake
    });
    isShaking = true;
    const Curve strength = reverse ? Curve::Linear(0, 0, 1, 1) : Curve::Linear(0, 1, 1, 0);
    co_yield FiberAnimation::Animate(duration, strength, [=](float t) {
        MoveAll({amount * std::sin(tremor * t + phase) * t,
                 amount * std::cos(phase + tremor * t * 0.6f) * t});
    });
}
