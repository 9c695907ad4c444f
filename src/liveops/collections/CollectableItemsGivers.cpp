/*
 * Turns surplus items into points and cards, and spends cards on new items. OnEarned finds the
 * surplus, AddPoints books it in the saved state, and GiveNewItem takes its cards from there.
 * Items and rewards are handed out through the distributor, under the same origin.
 */
#include "CollectableItemsGivers.h"

#include "economy/grants/IGameItemsDistributor.h"
#include "persistence/settings/IUserSettings.h"

#include <algorithm>

static constexpr auto origin = "CollectableItems";

// ---------------------------------------------------------------- points and cards
CollectableItemsConvertedItemPointsHandler::CollectableItemsConvertedItemPointsHandler(
    const CollectableItemsDefinitionDatabase& database, const CollectableItemsServices& services)
    : database_(database),
      services_(services),
      earned_(services_.inventory.EarnedGameItem.Connect(
          [this](const CollectableItemsEarnedGameItemData& earned) { OnEarned(earned); })) {}

void CollectableItemsConvertedItemPointsHandler::OnEarned(
    const CollectableItemsEarnedGameItemData& earned) const {
    const auto& [id, amount] = earned.Amount;
    const bool isNewInCollection = !earned.WasAlreadyUnlocked && database_.Has(id);
    // One piece of a new collection item is kept, and the rest are doubles: 3 new ones give 2
    // doubles, but 3 of a known item, or of one in no collection, give 3.
    const int doubles = amount - isNewInCollection;
    if (doubles > 0) AddPoints(std::int64_t(doubles) * services_.inventory.GetItemPointWorth(id));
}

void CollectableItemsConvertedItemPointsHandler::AddPoints(std::int64_t points) const {
    // The sums are made in 64 bits and then cut to the range of int, so a large total stops at the
    // maximum instead of overflowing.
    const auto withinRange = [](std::int64_t number) {
        return int(std::clamp<std::int64_t>(number, 0, std::numeric_limits<int>::max()));
    };
    const auto state = services_.state.Get();
    const std::int64_t needed = services_.config.Get()->ConvertedItemPointsNeededForNewCardPoint;
    points += state->ConvertedItemPoints;
    // With 100 needed, 30 saved and 250 added, the 280 points become 2 cards, and 80 points
    // remain. If needed is 0, nothing is converted and the points pile up.
    if (needed > 0) {
        state->NewItemPoints = withinRange(state->NewItemPoints + points / needed);
        points %= needed;
    }
    state->ConvertedItemPoints = withinRange(points);
    services_.userSettings.SaveLocalSettings();
}

// ---------------------------------------------------------------- items and rewards
void CollectableItemsNewItemGiver::GiveNewItem(const ICollectableItem& itemToUnlock) {
    if (!CanAffordNewItem()) return;
    distributor_.Distribute({{.items = {{itemToUnlock.GetGameItemId(), 1}}}, origin});
    const auto state = services_.state.Get();
    --state->NewItemPoints;
    state->ItemsForCards.push_back(itemToUnlock.GetGameItemId().item);
    services_.userSettings.SaveLocalSettings();
}

void CollectableItemsRewardGiver::Give(ICollectableItemsCollection& collectableItemsCollection) {
    distributor_.Distribute({collectableItemsCollection.Rewards(), origin,
                             "collection " + collectableItemsCollection.Id()});
    // Marked before the event, so that listeners already see the collection as collected.
    collectableItemsCollection.SetCollected();
    CollectionGivenReward.Raise();
}
