// Commands that give the player items, take them away, or print what a choice offers.
#pragma once
#include "ICustomizationItemPurchaseProvider.h"
#include "story/customization/core/SharedCustomizable.h"

#include <functional>
#include <string>

class Commands;
struct CustomizationItemServices;
struct IChoosableCustomizableFactory;
struct ICustomizationItemCollection;
struct ICustomizationModel;
struct IOutfitsCustomizationModel;

class CustomizationItemCommands {
public:
    CustomizationItemCommands(Commands& commands, const CustomizationItemServices& services,
                              const ICustomizationItemCollection& itemCollection);

private:
    using Fits = std::function<bool(const CustomizationItem&)>;
    // Sets the amount of the items that fit, but only of the first ones if there are more than
    // "most". Returns false if none fits.
    bool SetAmount(const Fits& fits, int amount, int most) const;

    const CustomizationItemServices& services_;
    const ICustomizationItemCollection& itemCollection_;
};

struct OfferServices {
    const CustomizationItemServices& items;
    IChoosableCustomizableFactory& choosableCustomizableFactory;
    const ICustomizationModel& customizationModel;
    const IOutfitsCustomizationModel& outfitsModel;
    const ICustomizationItemPurchaseProvider& purchaseProvider;
};

class CustomizationOfferCommand {
public:
    CustomizationOfferCommand(Commands& commands, const OfferServices& services);

private:
    void Print(const SharedCustomizable& customizable) const;
    std::string Describe(const SharedCustomizable& customizable,
                         const SharedVariation& variation) const;

    const OfferServices services_;
};
