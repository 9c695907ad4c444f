// Effects that are shown for a moment, such as sparks or soot.
#pragma once
#include "engine/node/node.h"
#include "foundation/fibers/routine.h"

class IEffect : public Component {
public:
    virtual Routine Run() = 0;  // runs on a copy, which is destroyed afterwards
};

struct IEffectController {
    virtual ~IEffectController() = default;
    // Plays a copy of the effect, which is placed below the parent.
    virtual void PlayEffect(const IEffect& original, Node& parent, Vector3 worldPosition) = 0;
    virtual void DestroyAllActiveEffects() = 0;
};
