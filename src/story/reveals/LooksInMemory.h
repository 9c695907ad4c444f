// Has the looks of things at hand before somebody covers the place, so that a change is there
// within a call.
#pragma once
#include "foundation/fibers/enumerator_result.h"
#include "foundation/fibers/routine.h"
#include "story/customization/core/SharedCustomizable.h"
#include "story/props/IPropVariationLoader.h"

#include <vector>

struct CustomizationTransition;
struct ICustomizablesRegistry;
struct IPropVisualizerController;
class LinkedCustomizableController;

class LooksInMemory {
public:
    LooksInMemory(IPropVariationLoader& loader, IPropVisualizerController& props,
                  const ICustomizablesRegistry& customizables,
                  const LinkedCustomizableController& linked)
        : loader_(loader), props_(props), customizables_(customizables), linked_(linked) {}

    // The old and the new one, and those of all things that follow it. False when one is missing,
    // or takes too long.
    Routine Load(CustomizationTransition transition, EnumeratorResult<bool> areThere);

    // While the result lives, this thing and all that follow it change without an animation, and
    // keep what they have shown for the next change.
    [[nodiscard]] std::shared_ptr<void> ChangeAtOnce(const std::string& customizableId) const;

private:
    std::vector<std::string> WithFollowers(const std::string& customizableId) const;
    std::vector<SharedVariation> Needed(const CustomizationTransition& transition) const;
    Routine LoadAll(std::vector<SharedVariation> looks, EnumeratorResult<bool> areThere);

    IPropVariationLoader& loader_;
    IPropVisualizerController& props_;
    const ICustomizablesRegistry& customizables_;
    const LinkedCustomizableController& linked_;
};
