// In this game, players collect clothes, fabrics and other things for customising people and
// places.
#pragma once
#include "ICollectableItemsInventoryProvider.h"
#include "boot/configuration/IConfigGetter.h"
#include "story/customization/CustomizationItem.h"

struct IAvailableCustomizationItemModel;
struct ICustomizationItemCollection;
struct ICustomizationItemsModel;

// One row of the table that gives the points for a copy of an item. The :: is needed because the
// member Rarity hides the type of the same name inside this struct.
struct ItemPointValue {
    ::Rarity Rarity = ::Rarity::Basic;
    int Value = 0;

    void Members(MemberList& m);
};

// The "LumoraCollectableItems" section of the configuration.
struct LumoraCollectableItemsConfig {
    std::vector<ItemPointValue> ItemPointValues;

    void Members(MemberList& m) { m("ItemPointValues", ItemPointValues); }
};

// Translates between item ids and the customization models. It stores no amounts, so its answers
// reflect the models at the time of the call.
class LumoraCollectableItemsInventoryProvider final : public ICollectableItemsInventoryProvider {
public:
    LumoraCollectableItemsInventoryProvider(
        ICustomizationItemsModel& items, const IAvailableCustomizationItemModel& availableItems,
        const ICustomizationItemCollection& itemCollection,
        const IConfigGetter<LumoraCollectableItemsConfig>& config);

    bool HasUnlockedItem(const GameItemId& gameItemId) const override;
    int AvailableItems(const GameItemId& gameItemId) const override;
    int GetItemPointWorth(const GameItemId& gameItemId) const override;

private:
    // Expects the totals before and after the change, not the difference. An increase raises one
    // event, however many copies came at once.
    void OnAmountChanged(const std::string& id, int oldAmount, int newAmount);

    const ICustomizationItemsModel& items_;
    const IAvailableCustomizationItemModel& availableItems_;
    const ICustomizationItemCollection& itemCollection_;
    const IConfigGetter<LumoraCollectableItemsConfig>& config_;
    // The callback captures this, so the subscription must not outlive the object, and the object
    // has to stay at the same address.
    const Connection amountChanged_;
};

class LumoraCollectableItemsInventoryCommandHandler final
    : public ICollectableItemsInventoryCommandHandler {
public:
    explicit LumoraCollectableItemsInventoryCommandHandler(ICustomizationItemsModel& items)
        : items_(items) {}
    void SetAmount(const GameItemAmount& gameItemAmount) override;

private:
    ICustomizationItemsModel& items_;
};

// Both parts share one item model, so an amount raised through the command handler comes back
// through the provider as earned items when the model reports the change.
struct LumoraCollectableItemsSystem {
    LumoraCollectableItemsSystem(ICustomizationItemsModel& items,
                                 const IAvailableCustomizationItemModel& availableItems,
                                 const ICustomizationItemCollection& itemCollection,
                                 const IConfigGetter<LumoraCollectableItemsConfig>& config)
        : collectableItemsInventoryProvider(items, availableItems, itemCollection, config),
          collectableItemsInventoryCommandHandler(items) {}

    LumoraCollectableItemsInventoryProvider collectableItemsInventoryProvider;
    LumoraCollectableItemsInventoryCommandHandler collectableItemsInventoryCommandHandler;
};
