// Something that the player can change, and the looks it can have: somebody's hair, a sofa.
#pragma once
#include "SharedCustomizable.h"
#include "story/locations/GameObjectId.h"
#include "story/locations/WeakObjectReference.h"

#include <vector>

struct ICustomizableVariation : IObjectId {
    WeakObjectReference templateReference;  // loaded when it is needed
    std::string name;
    virtual std::string Label() const = 0;
    virtual bool IsUserSelectable() const = 0;  // the player can choose it
};

struct ICustomizable : IObjectId {
    // Presents for choices are configured by this name (CustomizationReward), so a renamed thing
    // loses its present.
    virtual std::string Name() const = 0;
    virtual std::string Group() const = 0;
    // Shown if no choice is stored. May be null.
    virtual SharedVariation DefaultVariation() const = 0;
    virtual std::vector<SharedVariation> Variations() const = 0;
    SharedVariation GetVariation(const std::string& id) const {  // null if it doesn't exist
        for (const SharedVariation& variation : Variations())
            if (variation->Id() == id) return variation;
        return nullptr;
    }
    virtual std::string GetIconId(const std::string& variationId) const = 0;
    virtual bool RequiresUserChoice() const = 0;
};

// A part of a person, such as "Hair".
struct ICustomizableWithCategory : ICustomizable {
    virtual const std::string& Category() const = 0;
};

struct ICustomizablesRegistry;

struct ICustomizableProvider {
    virtual ~ICustomizableProvider() = default;
    virtual void RegisterCustomizables(ICustomizablesRegistry& registry) = 0;
};
