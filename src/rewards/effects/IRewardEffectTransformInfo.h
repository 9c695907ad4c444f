// Beside the start or the goal of a flight: where exactly it is, and how large an icon looks there.
#pragma once
#include "foundation/values/vector.h"

class Node;

struct IRewardEffectTransformInfo {
    virtual ~IRewardEffectTransformInfo() = default;
    virtual Node& FocusPoint() = 0;
    virtual Vector2 GetRectSizeToCopy() const = 0;
};

// What a counter does when something lands on it.
struct IImpactEffect {
    virtual ~IImpactEffect() = default;
    virtual void TriggerImpactEffect() = 0;  // ignored while one goes on
};
