// Sorts variations into the groups in which they're offered. Without a sorter, nothing is offered.
#pragma once
#include "story/customization/core/SharedCustomizable.h"

#include <string>
#include <utility>
#include <vector>

struct SortedVariationCollection {
    struct Group {
        std::string name;  // the view ignores names that it doesn't know
        std::vector<SharedVariation> variations;
    };
    std::vector<Group> SortedGroups;  // in the order in which they were added

    // The variations in this group, which is added if it doesn't exist.
    std::vector<SharedVariation>& operator[](const std::string& name) {
        for (Group& group : SortedGroups)
            if (group.name == name) return group.variations;
        return SortedGroups.emplace_back(name).variations;
    }
};

struct IVariationSorter {
    virtual ~IVariationSorter() = default;
    virtual void Sort(const SharedCustomizable& customizable,
                      const std::vector<SharedVariation>& variations,
                      SortedVariationCollection& sortedVariations) = 0;
};

struct IVariationSorterRegistry {
    virtual ~IVariationSorterRegistry() = default;
    virtual void RegisterSorter(IVariationSorter& sorter) = 0;  // owned by the caller
};
