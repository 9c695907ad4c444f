// In which groups and order variations are offered. Without a sorter none is.
#pragma once
#include "story/customization/core/SharedCustomizable.h"

#include <string>
#include <utility>
#include <vector>

struct SortedVariationCollection {
    struct Group {
        std::string name;  // the view leaves out groups whose name it doesn't know
        std::vector<SharedVariation> variations;
    };
    std::vector<Group> SortedGroups;  // in the order in which they came

    // The group of this name, a new one if need be.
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
    virtual void RegisterSorter(IVariationSorter& sorter) = 0;  // the caller keeps it
};
