#include "StashPresentation.h"

#include "foundation/log/log.h"
#include "story/customization/items/IAppliedItemsModel.h"
#include "story/customization/items/ICustomizationItemCollection.h"
#include "story/customization/items/ICustomizationItemsModel.h"

#include <algorithm>

static constexpr LogCategory stash{"Stash"};

// ---------------------------------------------------------------- collections
std::vector<PresentableCollectableItem> PresentableCollectableItemsCollection::GetItems() const {
    std::vector<PresentableCollectableItem> shown;
    const auto& visuals = stashCollectionData.items;
    for (const ICollectableItem* const item : collectableItemsCollection.Items()) {
        const GameItemId& id = item->GetGameItemId();
        const auto found = std::ranges::find(visuals, id, &StashCollectionItemData::gameItemId);
        const CustomizationItem* const record = customizationItemCollection.GetItem(id);
        if (record && found != visuals.end())
            shown.push_back({item, &*found, record});
        else
            Log::Error(stash, "{0} can't be shown in the stash", ToText(id));
    }
    return shown;
}

CollectableItemsPresentationModel::CollectableItemsPresentationModel(
    ICollectableItemsModel& collectableItemsModel, const StashVisualsDatabase& stashVisualsDatabase,
    ICollectableItemsRewardGiver& collectableItemsRewardGiver,
    const ICustomizationItemCollection& customizationItemCollection)
    : model_(collectableItemsModel),
      visuals_(stashVisualsDatabase),
      rewardGiver_(collectableItemsRewardGiver),
      itemCollection_(customizationItemCollection),
      unlocked_(collectableItemsModel.ItemUnlocked.Connect(
          [this](const auto& collection, const auto& item) {
              ItemUnlocked.Raise(collection, item);
          })) {}

std::vector<int> CollectableItemsPresentationModel::DisplayedNumbers() const {
    std::vector<int> numbers{ConvertedItemPoints(), ConvertedItemPointsNeededForUniqueCard(),
                             NewItemPoints()};
    for (const std::string& id : model_.GetAllIds()) {
        const ICollectableItemsCollection& one = *model_.GetCollection(id);
        numbers.push_back(one.GetAmountCollected());
        numbers.push_back(one.IsCollected());
    }
    return numbers;
}

std::vector<PresentableCollectableItemsCollection>
CollectableItemsPresentationModel::GetCollections() const {
    std::vector<PresentableCollectableItemsCollection> shown;
    for (const std::string& id : model_.GetAllIds()) {
        if (const StashCollectionData* const data = visuals_.Find(id))
            shown.push_back({*model_.GetCollection(id), *data, rewardGiver_, itemCollection_});
        else
            Log::Error(stash, "The collection {0} isn't in StashVisualsDatabase.json", id);
    }
    return shown;
}

// ---------------------------------------------------------------- wild cards
std::vector<const ICollectableItem*> PresentableWildCardCollection::GetUncollectedItems() const {
    std::vector<const ICollectableItem*> missing;
    for (const PresentableCollectableItem& one : collection.GetItems())
        if (missing.size() < MAX_ITEMS && !one.collectableItem->Collected())
            missing.push_back(one.collectableItem);
    return missing;
}

WildCardCollectionsPresentationModel::WildCardCollectionsPresentationModel(
    CollectableItemsPresentationModel& collections, const IConfigGetter<StashConfig>& config)
    : collections_(collections),
      config_(config),
      unlocked_(collections.ItemUnlocked.Connect([this](const auto& collection, const auto& item) {
          ItemUnlocked.Raise(collection, item);
      })) {}

std::vector<PresentableWildCardCollection> WildCardCollectionsPresentationModel::GetCollections()
    const {
    std::vector<std::pair<int, std::size_t>> order;  // missing items, and the collection's index
    const auto all = collections_.GetCollections();
    for (std::size_t i = 0; i < all.size(); ++i) {
        const ICollectableItemsCollection& one = all[i].collectableItemsCollection;
        if (!one.IsCompleted()) order.emplace_back(one.TotalItems() - one.GetAmountCollected(), i);
    }
    std::ranges::sort(order);
    const int most = std::max(config_.Get()->MaxCollectionsShownInWildCardView, 0);
    if (order.size() > std::size_t(most)) order.resize(std::size_t(most));
    std::vector<PresentableWildCardCollection> offered;
    for (const auto& [missing, index] : order) offered.push_back({all[index]});
    return offered;
}

bool WildCardCollectionsPresentationModel::AreAllCompleted() const {
    return std::ranges::all_of(collections_.GetCollections(), [](const auto& one) {
        return one.collectableItemsCollection.IsCompleted();
    });
}

// ---------------------------------------------------------------- all that the player owns
std::vector<PresentableCustomizationItem>
CustomizationItemsPresentationModel::GetCustomizationItems() const {
    std::vector<PresentableCustomizationItem> owned;
    for (const CustomizationItem* const item : itemCollection_.GetAllItems())
        if (items_.GetAmount(item->id) > 0)
            owned.push_back({*item, availableItems_.GetNumAvailable(item->id)});
    return owned;
}
