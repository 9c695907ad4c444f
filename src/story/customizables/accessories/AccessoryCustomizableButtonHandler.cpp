#include "AccessoryCustomizableButtonHandler.h"

#include "story/characters/model/CharacterCustomizable.h"
#include "story/customization/core/ICustomizablesRegistry.h"
#include "story/customization/core/ICustomizationModel.h"
#include "story/episodes/model/IEpisodeModel.h"

bool AccessoryCustomizableButtonHandler::IsVisible(const std::string& customizableId,
                                                   CustomizableType customizableType) const {
    const SharedCustomizable customizable =
        customizablesRegistry_.TryGetCustomizableFromId(customizableId);
    if (!dynamic_cast<const AccessoryCustomizable*>(customizable.get()) &&
        !dynamic_cast<const CharacterCustomizable*>(customizable.get()))
        return false;

    const EpisodeAccessories* const episode =
        episodeAccessoriesFactory_.TryCreateAccessories(episodeModel_.CurrentEpisode());
    if (!episode) return false;
    const auto others = episode->nonAccessories.find(customizableType);
    return (others == episode->nonAccessories.end() ||
            std::ranges::all_of(others->second,
                                [this](const auto& one) { return IsUnlockedOrEmpty(one); })) &&
           std::ranges::any_of(customizable->Variations(),
                               [this](const auto& one) { return CanBeWorn(*one); });
}

// Customizables that offer nothing, or are unknown, count as unlocked. Otherwise they could hide
// the button forever.
bool AccessoryCustomizableButtonHandler::IsUnlockedOrEmpty(
    const EpisodeCustomizable& customizable) const {
    if (customizationModel_.IsCustomizableUserEditable(customizable.id)) return true;
    const SharedCustomizable known =
        customizablesRegistry_.TryGetCustomizableFromId(customizable.id);
    return !known || std::ranges::none_of(known->Variations(), [](const auto& variation) {
        return variation->IsUserSelectable();
    });
}

bool AccessoryCustomizableButtonHandler::CanBeWorn(const ICustomizableVariation& variation) const {
    const std::string& id = variation.Id();
    return !id.empty() && variation.IsUserSelectable() &&
           (!database_.TryGetItem(id) || customizationItemsModel_.GetAmount(id) > 0);
}
