// Shows the chosen variation of a piece of furniture, in one of its places.
#pragma once
#include "foundation/events/event.h"
#include "story/customization/core/SharedCustomizable.h"

#include <string>

class Node;

struct IPropVariationVisualizer {
    virtual ~IPropVariationVisualizer() = default;
    virtual void Step() = 0;
    // If chosenVariation is null, shows all things in the place that the variations would hide.
    virtual void Initialize(SharedVariation chosenVariation, const ICustomizable& customizable) = 0;
    // Without animations, the change is complete when this returns, unless something must be
    // loaded. Reveals rely on this when they show the old and the new look in the same frame.
    virtual void ChangeVariation(SharedVariation newVariation) = 0;
    virtual void Destroy() = 0;
    virtual bool IsAnimating() const = 0;                // also true while it loads
    virtual SharedVariation ShownVariation() const = 0;  // null if nothing is shown

    virtual bool EnableAnimations() const = 0;
    virtual void SetEnableAnimations(bool enable) = 0;
    // Whether earlier variations are only hidden, so that they can return at once.
    virtual bool RetainCachedVariations() const = 0;
    virtual void SetRetainCachedVariations(bool retain) = 0;

    // If a variation is still changing, plays the build animation after that.
    virtual void StartBuildAnimation() = 0;
};

// Arguments: the ids of the customizable and the variation, and the variation's node, which is null
// if it couldn't be loaded.
struct IPropVariationVisualizerEvents {
    Event<const std::string&, const std::string&, Node*> VariationInstantiated;
    Event<const std::string&, const std::string&, Node*> VariationBuildAnimationStarted;
};
