// The furniture of the places, as the player has chosen it.
#pragma once
#include "foundation/events/event.h"

#include <string>
#include <vector>

class PropVisualizer;
struct IPropVariationVisualizer;

struct IPropVisualizerController {
    virtual ~IPropVisualizerController() = default;
    virtual void InitializeComponent(PropVisualizer& component) = 0;
    virtual void TeardownComponent(PropVisualizer& component) = 0;
    virtual void Step() = 0;
    virtual bool AnyAnimating() const = 0;  // also true while anything is loading
    virtual void PlayBuildAnimation(const std::string& propId) = 0;
    // Returns one visualizer for each component with this id.
    virtual std::vector<IPropVariationVisualizer*> IterateVariationVisualizers(
        const std::string& propId) = 0;
};
