#include "CharacterLoadoutGenerator.h"

#include "CharacterVisualizer.h"
#include "VisualCharacterElement.h"

#include <algorithm>

namespace {
CharacterCustomization& FindOrAdd(std::vector<CharacterCustomization>& options, const char* prefix,
                                  const std::string& category) {
    const auto known = std::ranges::find(options, category, &CharacterCustomization::category);
    if (known != options.end()) return *known;
    return options.emplace_back(CharacterCustomization{
        .category = category, .name = prefix + category, .isUserSelectable = false});
}
}  // namespace

std::vector<CharacterCustomization> CharacterLoadoutGenerator::GenerateDefaultOptions(
    CharacterVisualizer& visualizer) {
    std::vector<CharacterCustomization> options;
    for (const auto& element : visualizer.Elements()) {
        if (!element || !element->isDefault) continue;
        CharacterCustomization& option = FindOrAdd(options, "Default_", element->category);
        option.isDefault = true;
        option.AddElement(element->Id());
    }
    return options;
}

std::vector<CharacterCustomization> CharacterLoadoutGenerator::GenerateDisabledOptions(
    CharacterVisualizer& visualizer) {
    std::vector<CharacterCustomization> options;
    for (const auto& element : visualizer.Elements())
        if (element) FindOrAdd(options, "Hide_", element->category);
    return options;
}
