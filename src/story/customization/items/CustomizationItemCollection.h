/*
 * Offers one list of providers through two interfaces, so that code with a variation and code with
 * an id find the same items.
 */
#pragma once
#include "ICustomizationItemCollection.h"
#include "ICustomizationItemRetriever.h"

class CustomizationItemCollection final : public ICustomizationItemCollection,
                                          public ICustomizationItemRetriever {
public:
    void RegisterProvider(const ICustomizationItemProvider& provider) override;
    const CustomizationItem* GetItem(const GameItemId& gameItemId) const override;
    std::vector<const CustomizationItem*> GetAllItems() const override;
    GameItemId FindItem(const std::string& id) const override;

    const CustomizationItem* GetCustomizationItem(
        const ICustomizableVariation& variation) const override;

private:
    const CustomizationItem* Find(const std::string& id) const;
    /* Not owned: providers must outlive the collection's use of them, as there is no way to take
       one out. */
    std::vector<const ICustomizationItemProvider*> customizationItemProviders_;
};
