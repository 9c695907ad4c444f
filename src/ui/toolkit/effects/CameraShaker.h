// Shakes all toolkit screens, by whole pixels.
#pragma once
#include "engine/draw/cameras/camera.h"
#include "foundation/fibers/routine.h"

#include <map>

class CameraShaker {
public:
    static inline bool isShaking = false;

    // The shaking fades out, or in if reverse is set. The amount is in view units.
    static Routine ShakeDecreasing(float duration, float amount, float tremor, float phase,
                                   bool reverse = false);

private:
    static Vector2 RestPositionOf(const Node& camera);
    static void MoveAll(Vector2 offset);

    static inline std::map<std::uint64_t, Vector2> positions;  // rest positions, by node number
};
