/*
 * Looks a customizable up by id, first through the info getter and then in the base registry. What
 * the getter finds is wrapped in small objects that hold their own copy of the info and answer
 * from it. Their setters do nothing, and their names, labels and icons are empty.
 */
#include "TaskCheatingCustomizableRegistry.h"

#include "story/customization/core/ICustomizable.h"
#include "story/customization/core/ICustomizableInfoGetter.h"

namespace {
struct TaskCheatingVariation final : ICustomizableVariation {
    explicit TaskCheatingVariation(CustomizableVariationInfo info)
        : variationInfo(std::move(info)) {}

    const std::string& Id() const override { return variationInfo.id; }
    // Ignored, because the info is const and the id stays as it was given.
    void SetId(std::string) override {}
    std::string Label() const override { return {}; }
    bool IsUserSelectable() const override { return variationInfo.selectable; }

    const CustomizableVariationInfo variationInfo;
};

struct TaskCheatingCustomizable final : ICustomizable {
    explicit TaskCheatingCustomizable(CustomizableInfo info) : customizableInfo(std::move(info)) {
        // Reads the member, not the parameter, which has already been moved from. The variations
        // are made once here, so later calls hand out the same objects.
        for (const CustomizableVariationInfo& variation : customizableInfo.variations)
            variations.push_back(std::make_shared<TaskCheatingVariation>(variation));
    }

    const std::string& Id() const override { return customizableInfo.id; }
    void SetId(std::string) override {}
    std::string Name() const override { return {}; }
    std::string Group() const override { return customizableInfo.group; }
    SharedVariation DefaultVariation() const override {
        const std::string& id = customizableInfo.defaultVariationId;
        // An empty id means that there is no default, which is reported as null.
        return id.empty() ? nullptr : GetVariation(id);
    }
    std::vector<SharedVariation> Variations() const override { return variations; }
    std::string GetIconId(const std::string&) const override { return {}; }
    bool RequiresUserChoice() const override { return false; }

    const CustomizableInfo customizableInfo;
    std::vector<SharedVariation> variations;
};
}  // namespace

SharedCustomizable TaskCheatingCustomizableRegistry::TryGetCustomizableFromId(
    const std::string& id) const {
    // Makes a new object at each call, so two lookups of one id give different pointers; compare
    // ids instead.
    if (const CustomizableInfo* const info = customizableInfoGetter_.TryGetCustomizableInfo(id))
        return std::make_shared<TaskCheatingCustomizable>(*info);
    return baseRegistry_.TryGetCustomizableFromId(id);
}
