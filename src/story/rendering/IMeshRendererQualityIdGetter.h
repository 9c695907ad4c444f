// Places, people and templates may come in several qualities, one for each kind of machine. The id
// is the tag of the archive that suits this one.
#pragma once
#include "diagnostics/tier/IDeviceTier.h"
#include "foundation/fibers/routine.h"

#include <string>

struct IMeshRendererQualityIdGetter {
    virtual ~IMeshRendererQualityIdGetter() = default;
    virtual std::string GetId() const = 0;  // asked anew each time: the tier may be measured later
    virtual std::string GetId(TierType overrideTier) const = 0;  // empty when it has none
    virtual Routine Initialize() = 0;
};
