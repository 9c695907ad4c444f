#include "ChoosableCustomizable.h"

#include "ICharacterCustomizablesFinder.h"
#include "IVariationSorter.h"
#include "story/characters/model/CharacterCustomizable.h"
#include "story/customization/core/ICustomizablesRegistry.h"
#include "story/customization/outfits/IOutfitsCustomizationModel.h"

std::vector<SharedCustomizable> ChoosableCustomizable::AllCustomizables() const {
    if (!parts_.secondary) return {parts_.main};
    return {parts_.main, parts_.secondary};
}

std::vector<SharedVariation> ChoosableCustomizable::AllVariations() const {
    std::vector<SharedVariation> all;
    for (const SharedCustomizable& customizable : AllCustomizables())
        for (SharedVariation& variation : customizable->Variations())
            all.push_back(std::move(variation));
    return all;
}

bool ChoosableCustomizable::IsVariationValid(const ICustomizableVariation& variation) const {
    if (variation.IsUserSelectable() || outfitsCustomizationModel_.IsPurchased(variation.Id()))
        return true;
    const auto* const worn = dynamic_cast<const CharacterVariation*>(&variation);
    return worn && worn->isPurchasable;  // can be bought in the view
}

SortedVariationCollection ChoosableCustomizable::GetSortedVariationCollection(
    const SharedCustomizable& customizable) const {
    std::vector<SharedVariation> offered = customizable->Variations();
    std::erase_if(offered, [this](const SharedVariation& one) { return !IsVariationValid(*one); });
    SortedVariationCollection sorted;
    sorter_.Sort(customizable, offered, sorted);
    return sorted;
}

// ---------------------------------------------------------------- what belongs together
std::shared_ptr<const IChoosableCustomizable> ChoosableCustomizableFactory::Create(
    SharedCustomizable customizable) {
    ChoosableCustomizable::Parts parts{
        customizable, FindSecondary(customizable->Id()),
        characterCustomizablesFinder_.FindCustomizablesWithSameTypeAsCustomizable(*customizable),
        FindPreferredVariations(*customizable)};
    return std::make_shared<ChoosableCustomizable>(std::move(parts), sorter_,
                                                   outfitsCustomizationModel_);
}

// Returns the registered secondary customizable. If there is none, returns the first customizable
// whose id begins with this id: "WrennaHair" finds "WrennaHairColor".
SharedCustomizable ChoosableCustomizableFactory::FindSecondary(const std::string& id) const {
    if (const auto* const registered = customizablesRegistry_.Secondaries().TryGet(id))
        for (const std::string& other : *registered)
            if (SharedCustomizable found = customizablesRegistry_.TryGetCustomizableFromId(other))
                return found;
    for (SharedCustomizable& other : customizablesRegistry_.IterateAllCustomizables())
        if (other->Id() != id && other->Id().starts_with(id)) return other;
    return nullptr;
}

std::optional<std::vector<SharedVariation>> ChoosableCustomizableFactory::FindPreferredVariations(
    const ICustomizable& customizable) const {
    const auto* const ids = customizablesRegistry_.TryGetPreferredVariationIds(customizable.Id());
    if (!ids) return std::nullopt;
    std::vector<SharedVariation> preferred;
    for (const std::string& id : *ids)
        if (SharedVariation variation = customizable.GetVariation(id))
            preferred.push_back(std::move(variation));
    return preferred;
}
