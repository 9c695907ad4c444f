/*
 * Adds two console commands that work on the collections model. One prints points, cards and the
 * state of each collection, the other fills a collection through the inventory. Both ask the model
 * when they run, not when they are added.
 */
#include "CollectableItemsCommands.h"

#include "ICollectableItemsInventoryProvider.h"
#include "foundation/console/commands.h"
#include "foundation/text/format.h"

// The order of the tests matters: a collected collection stays "collected" whatever its unlock
// level, and a complete one below its level is "locked", not "ready".
static const char* StateOf(const ICollectableItemsCollection& collection) {
    if (collection.IsCollected()) return "collected";
    if (!collection.IsUnlocked()) return "locked";
    return collection.IsCompleted() ? "ready" : "open";
}

CollectableItemsCommands::CollectableItemsCommands(
    Commands& commands, const ICollectableItemsModel& model,
    ICollectableItemsInventoryCommandHandler& inventory)
    : commands_(commands), model_(model) {
    const auto ids = [this] { return model_.GetAllIds(); };
    commands.Add("Collections.Print",
                 "Prints tokens and cards, and for each collection: ID HAVE of TOTAL STATE",
                 [this] { Print(); });
    commands.Add("Collections.Complete", "Gives the player all missing items of a collection",
                 {{"id", ids}}, [this, &inventory](std::string id) {
                     const auto* const collection = model_.GetCollection(id);
                     if (!collection)
                         return commands_.Fail(Format("There is no collection \"{0}\"", id));
                     // GetUncollectedItems returns a list of its own, so the loop isn't disturbed
                     // when items become collected.
                     for (const ICollectableItem* const item : collection->GetUncollectedItems())
                         inventory.SetAmount({item->GetGameItemId(), 1});
                 });
}

void CollectableItemsCommands::Print() const {
    PrintLine(Format("tokens {0} of {1}\ncards {2}", model_.ConvertedItemPoints(),
                     model_.ConvertedItemPointsNeededForUniqueCard(), model_.NewItemPoints()));
    for (const std::string& id : model_.GetAllIds()) {
        // The ids come from the same model, so the pointer isn't null.
        const ICollectableItemsCollection& one = *model_.GetCollection(id);
        PrintLine(Format("{0} {1} of {2} {3}", id, one.GetAmountCollected(), one.TotalItems(),
                         StateOf(one)));
    }
}
