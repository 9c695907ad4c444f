// Places, people and templates may come in several qualities, one for each kind of machine. The id
// is the tag of the archives for this machine.
#pragma once
#include "diagnostics/tier/IDeviceTier.h"
#include "foundation/fibers/routine.h"

#include <string>

struct IMeshRendererQualityIdGetter {
    virtual ~IMeshRendererQualityIdGetter() = default;
    virtual std::string GetId() const = 0;  // may change, if the tier is measured later
    virtual std::string GetId(TierType overrideTier) const = 0;  // empty if the tier has none
    virtual Routine Initialize() = 0;
};
