// Everything that is chosen on one screen, such as hair with its colour, and what the tabs lead to.
#pragma once
#include "story/customization/core/SharedCustomizable.h"

#include <optional>
#include <vector>

struct SortedVariationCollection;

struct IChoosableCustomizable {
    virtual ~IChoosableCustomizable() = default;
    virtual const SharedCustomizable& MainCustomizable() const = 0;
    virtual const SharedCustomizable& SecondaryCustomizable() const = 0;  // the second row, or null
    virtual const std::vector<SharedCustomizable>& ConnectedCustomizables() const = 0;  // tabs
    // The main and the secondary one. Connected ones are chosen separately.
    virtual std::vector<SharedCustomizable> AllCustomizables() const = 0;
    virtual std::vector<SharedVariation> AllVariations() const = 0;
    virtual const std::optional<std::vector<SharedVariation>>& MainPreferredVariations() const = 0;
    // Leaves out variations that only scenes can set.
    virtual SortedVariationCollection GetSortedVariationCollection(
        const SharedCustomizable& customizable) const = 0;
};

struct IChoosableCustomizableFactory {
    virtual ~IChoosableCustomizableFactory() = default;
    virtual std::shared_ptr<const IChoosableCustomizable> Create(
        SharedCustomizable customizable) = 0;
};
