// Loads the looks of things before a reveal covers the place, so that they can then change at once.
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

class LookPreloader {
public:
    LookPreloader(IPropVariationLoader& loader, IPropVisualizerController& props,
                  const ICustomizablesRegistry& customizables,
                  const LinkedCustomizableController& linked)
        : loader_(loader), props_(props), customizables_(customizables), linked_(linked) {}

    // Loads the old and the new look, and those of all linked things. False if one can't be loaded,
    // or takes too long.
    Routine Load(CustomizationTransition transition, EnumeratorResult<bool> areThere);

    // While the result exists, this thing and all linked ones change without an animation, and keep
    // their earlier looks for the next change.
    [[nodiscard]] std::shared_ptr<void> SuppressAnimations(const std::string& customizableId) const;

private:
    std::vector<std::string> WithFollowers(const std::string& customizableId) const;
    std::vector<SharedVariation> FindNeededVariations(
        const CustomizationTransition& transition) const;
    Routine LoadAll(std::vector<SharedVariation> looks, EnumeratorResult<bool> areThere);

    IPropVariationLoader& loader_;
    IPropVisualizerController& props_;
    const ICustomizablesRegistry& customizables_;
    const LinkedCustomizableController& linked_;
};
