#include "CollectableItemsCommands.h"

#include "ICollectableItemsGivers.h"
#include "ICollectableItemsInventoryProvider.h"
#include "foundation/console/commands.h"
#include "foundation/text/format.h"

static const char* StateOf(const ICollectableItemsCollection& collection) {
    if (collection.IsCollected()) return "collected";
    if (!collection.IsUnlocked()) return "locked";
    return collection.IsCompleted() ? "ready" : "open";
}

CollectableItemsCommands::CollectableItemsCommands(
    Commands& commands, const ICollectableItemsModel& model,
    ICollectableItemsRewardGiver& rewardGiver, ICollectableItemsNewItemGiver& newItemGiver,
    ICollectableItemsInventoryCommandHandler& inventory)
    : commands_(commands), model_(model), rewardGiver_(rewardGiver), newItemGiver_(newItemGiver) {
    const auto ids = [this] { return model_.GetAllIds(); };
    commands.Add("Collections.Print",
                 "Tokens, cards, and ID HAVE of TOTAL STATE for each collection",
                 [this] { Print(); });
    commands.Add("Collections.Complete", "A copy of each thing that it still lacks", {{"id", ids}},
                 [this, &inventory](std::string id) {
                     const auto* const collection = model_.GetCollection(id);
                     if (!collection)
                         return commands_.Fail(Format("There is no collection \"{0}\"", id));
                     for (const ICollectableItem* const item : collection->GetUncollectedItems())
                         inventory.SetAmount({item->GetGameItemId(), 1});
                 });
    commands.Add("Collections.TakeReward", "The reward of a completed collection", {{"id", ids}},
                 [this](std::string id) { TakeReward(id); });
    commands.Add("Collections.UseCard", "Spends a card on a missing thing", {{"item"}},
                 [this](std::string item) { UseCard(item); });
}

void CollectableItemsCommands::Print() const {
    PrintLine(Format("tokens {0} of {1}\ncards {2}", model_.ConvertedItemPoints(),
                     model_.ConvertedItemPointsNeededForUniqueCard(), model_.NewItemPoints()));
    for (const std::string& id : model_.GetAllIds()) {
        const ICollectableItemsCollection& one = *model_.GetCollection(id);
        PrintLine(Format("{0} {1} of {2} {3}", id, one.GetAmountCollected(), one.TotalItems(),
                         StateOf(one)));
    }
}

void CollectableItemsCommands::TakeReward(const std::string& id) const {
    auto* const collection = model_.GetCollection(id);
    if (!collection) return commands_.Fail(Format("There is no collection \"{0}\"", id));
    const std::string_view state = StateOf(*collection);
    if (state != "ready") return commands_.Fail(Format("\"{0}\" is {1}", id, state));
    rewardGiver_.Give(*collection);
}

void CollectableItemsCommands::UseCard(const std::string& item) const {
    if (!newItemGiver_.CanAffordNewItem()) return commands_.Fail("There is no card to use");
    for (const std::string& id : model_.GetAllIds())
        for (const auto* const missing : model_.GetCollection(id)->GetUncollectedItems())
            if (missing->GetGameItemId().item == item) return newItemGiver_.GiveNewItem(*missing);
    commands_.Fail(Format("No collection lacks \"{0}\"", item));
}
