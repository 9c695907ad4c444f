// The common parts of all customization items: hair colours, fabrics, make-up, accessories. Each
// kind is a struct that contains its names:
//
//   struct Makeup final : CustomizationItemOf<Makeup> {
//       static constexpr ItemKindNames kind{"Makeups", …};
//       std::string category; …
//
// The kind's system has an ItemKind<Makeup>. To show items on people, see people/ItemVisualizers.h.
#pragma once
#include "CustomizationItemDatabase.h"
#include "economy/grants/IGameItemAmountGetter.h"
#include "economy/grants/IGameItemConsumer.h"
#include "economy/grants/IGameItemInfoProvider.h"
#include "engine/node/templates.h"
#include "foundation/console/commands.h"
#include "foundation/text/format.h"
#include "foundation/values/optional_id.h"
#include "story/customization/core/ICustomizable.h"
#include "story/customization/items/ICustomizationItemsModel.h"

#include <algorithm>
#include <limits>

struct ItemKindNames {
    const char* domain;        // of its items: "Makeups.rosehip-lips"
    const char* group;         // of its customizables, for developers
    const char* databasePath;  // below content/
    const char* command;       // prefix of its console commands
};

template <class Item> struct CustomizationItemOf : CustomizationItem {
    const std::string& Domain() const final {
        static const std::string domain = Item::kind.domain;
        return domain;
    }
};

// ---------------------------------------------------------------- what can be chosen
template <class Item> struct ItemVariation final : ICustomizableVariation {
    OptionalId id;  // the item's; nothing for "None"
    std::string label;
    bool isUserSelectable = true;

    ItemVariation(OptionalId itemId, std::string itemName, bool isSelectable = true)
        : id(std::move(itemId)), isUserSelectable(isSelectable) {
        name = std::move(itemName);
    }
    static SharedVariation None(bool isSelectable = true) {
        return std::make_shared<ItemVariation>(std::nullopt, "None", isSelectable);
    }

    const std::string& Id() const override {
        static const std::string none;
        return id ? *id : none;
    }
    void SetId(std::string newId) override { id = std::move(newId); }
    std::string Label() const override { return label; }
    bool IsUserSelectable() const override { return isUserSelectable; }
};

template <class Item> struct ItemCustomizable final : ICustomizableWithCategory {
    std::string id, name, category;
    bool requiresUserChoice = false;
    SharedVariation defaultVariation;
    std::vector<SharedVariation> variationsList;

    const std::string& Id() const override { return id; }
    void SetId(std::string newId) override { id = std::move(newId); }
    const std::string& Category() const override { return category; }
    std::string Name() const override { return name; }
    std::string Group() const override { return Item::kind.group; }
    SharedVariation DefaultVariation() const override { return defaultVariation; }
    std::vector<SharedVariation> Variations() const override { return variationsList; }
    std::string GetIconId(const std::string& variationId) const override { return variationId; }
    bool RequiresUserChoice() const override { return requiresUserChoice; }
};

// Appends all items that fit.
template <class Item, class Fits>
void AddVariations(std::vector<SharedVariation>& variations,
                   const ICustomizationItemDatabase<Item>& database, Fits fits) {
    for (const Item* const item : database.Items())
        if (fits(*item))
            variations.push_back(std::make_shared<ItemVariation<Item>>(item->id, item->name));
}

// "None", followed by all items of one category.
template <class Item>
std::vector<SharedVariation> VariationsOfCategory(const ICustomizationItemDatabase<Item>& database,
                                                  const std::string& category) {
    std::vector<SharedVariation> variations{ItemVariation<Item>::None()};
    AddVariations(variations, database,
                  [&](const Item& item) { return item.category == category; });
    return variations;
}

// ---------------------------------------------------------------- owning items
struct ItemKindServices {
    ICustomizationItemsModel& customizationItemsModel;
    IGameItemConsumerRegistry& consumers;
    IGameItemAmountGetterRegistry& amountGetters;
    IGameItemInfoProviderRegistry& infoProviders;
    ICustomizationItemCollection& customizationItemCollection;
    Commands& commands;
};

enum class FindItemsBy { Index, Name };  // how the kind's commands find an item

// Reads the items of a kind from the content, and registers them, so that they can be granted,
// counted, listed and found.
template <class Item> class ItemKind final : public IGameItemConsumer,
                                             public IGameItemAmountGetter,
                                             public IGameItemInfoProvider {
public:
    explicit ItemKind(const ItemKindServices& services, FindItemsBy amounts = FindItemsBy::Index)
        : itemsModel_(services.customizationItemsModel) {
        using Database = CustomizationItemDatabase<Item>;
        if (const auto* const written =
                Templates::Current().FindData<Database>(Item::kind.databasePath))
            database = *written;
        services.consumers.Register(*this);
        services.amountGetters.Register(*this);
        services.infoProviders.Register(*this);
        services.customizationItemCollection.RegisterProvider(provider_);
        AddCommands(services.commands, amounts);
    }
    ItemKind(const ItemKind&) = delete;

    CustomizationItemDatabase<Item> database;

    const Item* Find(const OptionalId& id) const {
        return id ? static_cast<const Item*>(provider_.GetCustomizationItem(*id)) : nullptr;
    }

    std::string DomainId() const override { return Item::kind.domain; }
    std::expected<void, std::string> CanConsumeGameItem(
        const GameItemAmount& itemAmount) const override {
        const std::string& id = itemAmount.id.item;
        if (itemAmount.id.domain != Item::kind.domain || !Find(id))
            return std::unexpected(Format("\"{0}\" isn't among the {1}", id, Item::kind.domain));
        if (itemAmount.amount < 0) return std::unexpected("its amount is below 0");
        return {};
    }
    std::expected<void, std::string> TryConsumeGameItem(const GameItemAmount& itemAmount,
                                                        const std::string&) override {
        auto taken = CanConsumeGameItem(itemAmount);
        if (!taken) return taken;
        const std::string& id = itemAmount.id.item;
        const int owned = itemsModel_.GetAmount(id);
        const int room = std::numeric_limits<int>::max() - std::max(owned, 0);
        itemsModel_.SetAmount(id, owned + std::min(itemAmount.amount, room));
        itemsModel_.SetVisible(id, true);
        return taken;
    }
    std::string Domain() const override { return Item::kind.domain; }
    std::optional<int> TryGetAmount(const GameItemId& id) const override {
        return Find(id.item) ? std::optional(itemsModel_.GetAmount(id.item)) : std::nullopt;
    }
    std::vector<GameItemInfo> GetItemInfos() const override {
        std::vector<GameItemInfo> infos;
        for (const Item* const item : database.Items()) {
            std::string name = item->name;
            if constexpr (requires { item->NameForTools(); }) name = item->NameForTools();
            infos.push_back({item->id, std::move(name)});
        }
        return infos;
    }

private:
    void AddCommands(Commands& commands, FindItemsBy amounts) {
        const std::string name = Item::kind.command;
        if (amounts == FindItemsBy::Index)
            commands.Add(name + ".SetAmount",
                         "Sets how many copies the player has of the item with this index",
                         {{"index"}, {"amount"}}, [this](int index, int amount) {
                             const auto items = database.Items();
                             if (index >= 0 && index < int(items.size()))
                                 itemsModel_.SetAmount(items[std::size_t(index)]->id, amount);
                         });
        else
            commands.Add(name + ".SetAmount",
                         "Sets how many copies the player has of the item with this name",
                         {{"name", [this] { return Names(); }}, {"amount"}},
                         [this, &commands](std::string wanted, int amount) {
                             const auto items = database.Items();
                             const auto found = std::ranges::find(items, wanted, &Item::name);
                             if (found == items.end())
                                 return commands.Fail(Format("No item is called \"{0}\"", wanted));
                             itemsModel_.SetAmount((*found)->id, amount);
                         });
        commands.Add(name + ".SetAmountForAll", "Sets how many copies the player has of each item",
                     {{"amount"}}, [this](int amount) {
                         for (const Item* const item : database.Items())
                             itemsModel_.SetAmount(item->id, amount);
                     });
    }
    std::vector<std::string> Names() const {
        std::vector<std::string> names;
        for (const Item* const item : database.Items()) names.push_back(item->name);
        return names;
    }

    ICustomizationItemsModel& itemsModel_;
    const DatabaseCustomizationItemProvider<Item> provider_{database, Item::kind.domain};
};
