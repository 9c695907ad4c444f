/*
 * Makes the registered providers look like one collection. A GameItemId names its domain and so
 * leads to one provider, while a bare id is tried with one provider after another until an item
 * turns up. Unknown ids give null or a default GameItemId, not an exception.
 */
#include "CustomizationItemCollection.h"

#include "story/customization/CustomizationItem.h"
#include "story/customization/core/ICustomizable.h"

#include <algorithm>
#include <stdexcept>

// The check comes before the insertion, so a refused provider leaves the list as it was. Unique
// domains let GetItem stop at the first match.
void CustomizationItemCollection::RegisterProvider(const ICustomizationItemProvider& provider) {
    for (const ICustomizationItemProvider* const other : customizationItemProviders_)
        if (other->Domain() == provider.Domain())
            throw std::invalid_argument("The domain `" + provider.Domain() +
                                        "` is already registered");
    customizationItemProviders_.push_back(&provider);
}

const CustomizationItem* CustomizationItemCollection::GetItem(const GameItemId& gameItemId) const {
    for (const ICustomizationItemProvider* const provider : customizationItemProviders_)
        if (provider->Domain() == gameItemId.domain)
            return provider->GetCustomizationItem(gameItemId.item);
    return nullptr;
}

// Items come in the order in which the providers were registered. Commands that change just the
// first few items depend on this order.
std::vector<const CustomizationItem*> CustomizationItemCollection::GetAllItems() const {
    std::vector<const CustomizationItem*> all;
    for (const ICustomizationItemProvider* const provider : customizationItemProviders_)
        std::ranges::copy(provider->GetAllCustomizationItems(), std::back_inserter(all));
    return all;
}

// If two providers know the same id, the one registered earlier wins.
const CustomizationItem* CustomizationItemCollection::Find(const std::string& id) const {
    for (const ICustomizationItemProvider* const provider : customizationItemProviders_)
        if (const CustomizationItem* const item = provider->GetCustomizationItem(id)) return item;
    return nullptr;
}

GameItemId CustomizationItemCollection::FindItem(const std::string& id) const {
    const CustomizationItem* const item = Find(id);
    return item ? item->ID() : GameItemId();
}

const CustomizationItem* CustomizationItemCollection::GetCustomizationItem(
    const ICustomizableVariation& variation) const {
    // An empty id isn't passed on to the providers.
    return variation.Id().empty() ? nullptr : Find(variation.Id());
}
