// Components that show a customizable in the place. Their nodes need a LifecycleBroadcaster.
#pragma once
#include "foundation/events/event.h"
#include "foundation/records/members.h"

#include <string>
#include <vector>

// Where players can change the customizable.
NAMED_ENUM(CustomizableType, Primary, Secondary, Wardrobe, Salon)

struct ICustomizableVisualizer {
    virtual ~ICustomizableVisualizer() = default;
    virtual const std::string& CustomizableId() const = 0;
    virtual void SetCustomizableId(std::string id) = 0;
    virtual CustomizableType Type() const = 0;
    virtual void SetType(CustomizableType type) = 0;
};

struct ICustomizableVisualizerRegistry {
    virtual ~ICustomizableVisualizerRegistry() = default;
    virtual void Add(ICustomizableVisualizer& visualizer) = 0;
    virtual void Remove(ICustomizableVisualizer& visualizer) = 0;
    // If several have this id, returns the one that was added first.
    virtual ICustomizableVisualizer* TryGetVisualizer(const std::string& id) const = 0;
    virtual std::vector<ICustomizableVisualizer*> IterateAll() const = 0;  // one for each id
    Event<> Changed;
};
