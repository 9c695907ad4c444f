// Shows what is chosen for a piece of furniture at one of its places.
#pragma once
#include "foundation/events/event.h"
#include "story/customization/core/SharedCustomizable.h"

#include <string>

class Node;

struct IPropVariationVisualizer {
    virtual ~IPropVariationVisualizer() = default;
    virtual void Step() = 0;
    // Without a chosen variation the place is as if there had never been one.
    virtual void Initialize(SharedVariation chosenVariation, const ICustomizable& customizable) = 0;
    // Without animations it has changed when this returns, unless something has to be loaded.
    virtual void ChangeVariation(SharedVariation newVariation) = 0;
    virtual void Destroy() = 0;
    virtual bool IsAnimating() const = 0;                // also while it loads
    virtual SharedVariation ShownVariation() const = 0;  // none while nothing stands there

    virtual bool EnableAnimations() const = 0;
    virtual void SetEnableAnimations(bool enable) = 0;
    // Earlier ones are only switched off, so that they are back at once.
    virtual bool RetainCachedVariations() const = 0;
    virtual void SetRetainCachedVariations(bool retain) = 0;

    // What comes right now is built when it's there.
    virtual void StartBuildAnimation() = 0;
};

// The customizable, the variation, and what stands there now; none if it couldn't be had.
struct IPropVariationVisualizerEvents {
    Event<const std::string&, const std::string&, Node*> VariationInstantiated;
    Event<const std::string&, const std::string&, Node*> VariationBuildAnimationStarted;
};
