// Things that are seen for a moment: sparks, soot.
#pragma once
#include "engine/node/node.h"
#include "foundation/fibers/routine.h"

class IEffect : public Component {
public:
    virtual Routine Run() = 0;  // then the copy goes
};

struct IEffectController {
    virtual ~IEffectController() = default;
    // A copy of it, below the parent.
    virtual void PlayEffect(const IEffect& original, Node& parent, Vector3 worldPosition) = 0;
    virtual void DestroyAllActiveEffects() = 0;
};
