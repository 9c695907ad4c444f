#include "CharacterCustomizable.h"

#include "CharacterCustomizationConfiguration.h"

#include <algorithm>

// If there are several defaults, the last one wins.
bool CharacterCustomizable::PopulateFromData(
    const std::string& characterId, const CharacterCustomizationConfiguration& configuration,
    const std::string& category) {
    name_ = configuration.GetCustomizationNameFromCategory(category);
    id_ = characterId + category;
    characterId_ = characterId;
    category_ = category;
    variationsList.clear();
    defaultIndex_ = std::size_t(-1);
    for (const CharacterCustomization& customization : configuration.customizations) {
        if (customization.category != category) continue;
        if (customization.isDefault) defaultIndex_ = variationsList.size();
        CharacterVariation& variation =
            *variationsList.emplace_back(std::make_shared<CharacterVariation>());
        variation.id = customization.id;
        variation.name = customization.name;
        variation.isUserSelectable = customization.isUserSelectable;
        variation.isPurchasable = customization.isPurchasable;
    }
    return !variationsList.empty();
}

SharedVariation CharacterCustomizable::DefaultVariation() const {
    return defaultIndex_ < variationsList.size() ? variationsList[defaultIndex_] : nullptr;
}

std::vector<SharedVariation> CharacterCustomizable::Variations() const {
    std::vector<SharedVariation> all;
    for (const auto& variation : variationsList) all.push_back(variation);
    if (extraVariations)
        for (const auto& variation : *extraVariations) all.push_back(variation);
    return all;
}

const CharacterVariation* CharacterCustomizable::GetCharacterVariation(
    const std::string& id) const {
    const auto found = std::ranges::find(variationsList, id, [](const auto& v) { return v->id; });
    return found != variationsList.end() ? found->get() : nullptr;
}

bool CharacterCustomizable::ContainsPrimaryVariation() const {
    return std::ranges::any_of(variationsList, [](const auto& variation) {
        return variation->type == CharacterVariationType::Primary;
    });
}

// Looks that many people share have one icon, all others have one for each person.
std::string CharacterCustomizable::GetIconId(const std::string& variationId) const {
    const CharacterVariation* const own = GetCharacterVariation(variationId);
    const bool isShared = own ? own->type == CharacterVariationType::Attachment
                              : GetVariation(variationId) != nullptr;
    return isShared ? variationId : id_ + variationId;
}
