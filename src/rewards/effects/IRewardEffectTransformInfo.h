// For the node where a flight starts or ends: the exact place, and how large an icon is there.
#pragma once
#include "foundation/values/vector.h"

class Node;

struct IRewardEffectTransformInfo {
    virtual ~IRewardEffectTransformInfo() = default;
    virtual Node& FocusPoint() = 0;
    virtual Vector2 GetRectSizeToCopy() const = 0;
};

// The reaction of a counter when something lands on it.
struct IImpactEffect {
    virtual ~IImpactEffect() = default;
    virtual void TriggerImpactEffect() = 0;
};
