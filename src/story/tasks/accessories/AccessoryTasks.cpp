/*
 * Decides for which kinds of accessory the player has a task, and gathers the tasks that have
 * newly come up. The retriever groups the items of the database by category, keeps that grouping
 * until the episode changes, and tests a category against the accessories of the episode. The
 * controller reacts to ended choices and changed item amounts, works out which categories are
 * affected and asks the retriever about them. Tasks that come back go into the collection, where
 * they wait until it is cleared.
 */
#include "AccessoryTasks.h"

#include "story/customizables/accessories/Accessory.h"
#include "story/customizables/accessories/IEpisodeAccessoriesFactory.h"
#include "story/customization/choosing/IChooseCustomizationFlowEvents.h"
#include "story/customization/core/ICustomizable.h"
#include "story/customization/core/ICustomizationModel.h"
#include "story/customization/items/IAppliedItemsModel.h"
#include "story/customization/items/ICustomizationItemsModel.h"
#include "story/episodes/model/IEpisodeModel.h"

#include <algorithm>

AccessoryTaskRetriever::AccessoryTaskRetriever(
    const ICustomizationModel& customizationModel,
    const IAvailableCustomizationItemModel& availableCustomizationItemModel,
    const IAccessoryDatabase& database, IEpisodeAccessoriesFactory& episodeAccessoriesFactory,
    IEpisodeModel& episodeModel)
    : customizationModel_(customizationModel),
      availableCustomizationItemModel_(availableCustomizationItemModel),
      database_(database),
      episodeAccessoriesFactory_(episodeAccessoriesFactory),
      episodeModel_(episodeModel),
      episodeChanged_(episodeModel.CurrentEpisodeChanged.Connect([this] { categories_.clear(); })) {
}

// Asks the factory again on each call, so the result follows the current episode. Null means there
// are no accessories to work with, and the callers then return no tasks.
const EpisodeAccessories* AccessoryTaskRetriever::CurrentAccessories() const {
    return episodeAccessoriesFactory_.TryCreateAccessories(episodeModel_.CurrentEpisode());
}

// Fills categories_ on the first call and afterwards returns it without looking at the parameter,
// so pass the accessories of the current episode. An empty result looks the same as an unfilled
// one and is worked out again next time. The returned reference points to the member, whose
// contents go away when the episode changes.
const std::vector<AccessoryTaskRetriever::CategoryInfo>& AccessoryTaskRetriever::Categories(
    const EpisodeAccessories& episode) {
    if (!categories_.empty()) return categories_;
    for (const Accessory* const item : database_.Items()) {
        // Items of a category that the episode has no accessory for are left out.
        if (!std::ranges::count(episode.accessories, item->category, &EpisodeAccessory::category))
            continue;
        auto known = std::ranges::find(categories_, item->category, &CategoryInfo::id);
        // Inserting at the end keeps the order in which categories first appear. Items A
        // (earrings), B (hats) and C (earrings) give earrings with A and C, then hats with B. The
        // insert returns a valid iterator even if the vector had to grow.
        if (known == categories_.end())
            known = categories_.insert(known, CategoryInfo{item->category, {}});
        known->accessories.push_back(item->id);
    }
    return categories_;
}

// A task needs three things: the other customizables of the same type are all editable by the
// player, the accessory itself isn't editable yet, and at least one item of the category is
// available. With two others of which one is editable, there is no task.
std::optional<AccessoryTask> AccessoryTaskRetriever::TryGetAccessoryTask(
    const EpisodeAccessories& episode, const CategoryInfo& category) const {
    // If the episode has several accessories of this category, the first one decides.
    const auto worn =
        std::ranges::find(episode.accessories, category.id, &EpisodeAccessory::category);
    if (worn == episode.accessories.end()) return std::nullopt;
    const auto isEditable = [this](const EpisodeCustomizable& one) {
        return customizationModel_.IsCustomizableUserEditable(one.id);
    };
    const auto others = episode.nonAccessories.find(worn->customizableType);
    // A type without other customizables has nothing to wait for and passes this test.
    if (others != episode.nonAccessories.end() && !std::ranges::all_of(others->second, isEditable))
        return std::nullopt;
    if (isEditable(*worn) || std::ranges::none_of(category.accessories, [this](const auto& item) {
            return availableCustomizationItemModel_.GetNumAvailable(item) > 0;
        }))
        return std::nullopt;
    return AccessoryTask{worn->id, worn->customizableType, category.id};
}

std::vector<AccessoryTask> AccessoryTaskRetriever::GetAccessoryTasks() {
    std::vector<AccessoryTask> tasks;
    if (const EpisodeAccessories* const episode = CurrentAccessories())
        for (const CategoryInfo& category : Categories(*episode))
            if (auto task = TryGetAccessoryTask(*episode, category))
                tasks.push_back(std::move(*task));
    return tasks;
}

std::optional<AccessoryTask> AccessoryTaskRetriever::TryGetAccessoryTaskFromCategory(
    const std::string& category) {
    const EpisodeAccessories* const episode = CurrentAccessories();
    if (!episode) return std::nullopt;
    const auto& categories = Categories(*episode);
    const auto found = std::ranges::find(categories, category, &CategoryInfo::id);
    // The category must be among the grouped ones, so a category without items in the database
    // gives no task.
    return found == categories.end() ? std::nullopt : TryGetAccessoryTask(*episode, *found);
}

// ---------------------------------------------------------------- new tasks
void NewAccessoryTaskCollection::Add(AccessoryTask task) {
    // The older task of the category is removed before the new one is moved in, because the
    // comparison still reads task.category. Adding earrings to earrings, hats leaves hats,
    // earrings.
    std::erase_if(tasks_, [&](const AccessoryTask& one) { return one.category == task.category; });
    tasks_.push_back(std::move(task));
}

NewAccessoryTaskCollectionController::NewAccessoryTaskCollectionController(
    INewAccessoryTaskCollection& newAccessoryTaskCollection,
    IAccessoryTaskRetriever& accessoryTaskRetriever,
    ICustomizationItemsModel& customizationItemsModel, const IAccessoryDatabase& accessoryDatabase,
    IChooseCustomizationFlowEvents& customizationFlowEvents,
    IEpisodeAccessoriesFactory& episodeAccessoriesFactory, const IEpisodeModel& episodeModel)
    : newAccessoryTaskCollection_(newAccessoryTaskCollection),
      accessoryTaskRetriever_(accessoryTaskRetriever),
      accessoryDatabase_(accessoryDatabase),
      episodeAccessoriesFactory_(episodeAccessoriesFactory),
      episodeModel_(episodeModel),
      flowEnded_(customizationFlowEvents.FlowEnded.Connect(
          [this](const SharedCustomizable& one, OpenedBy openedBy) {
              // Choices that the player opened are ignored here.
              if (openedBy == OpenedBy::Story) RefreshType(one->Id());
          })),
      amountChanged_(customizationItemsModel.AmountChanged.Connect(
          [this](const std::string& id, int, int) { RefreshItem(id); })) {}

// Finds the type that the customizable belongs to among the non-accessories, then refreshes the
// categories of the accessories with that type. The id of an accessory isn't found there, so it
// ends the search without a refresh.
void NewAccessoryTaskCollectionController::RefreshType(const std::string& customizableId) {
    const EpisodeAccessories* const episode =
        episodeAccessoriesFactory_.TryCreateAccessories(episodeModel_.CurrentEpisode());
    if (!episode) return;
    const auto type = std::ranges::find_if(episode->nonAccessories, [&](const auto& entry) {
        return std::ranges::count(entry.second, customizableId, &EpisodeCustomizable::id) > 0;
    });
    if (type == episode->nonAccessories.end()) return;
    for (const EpisodeAccessory& accessory : episode->accessories)
        if (accessory.customizableType == type->first) Refresh(accessory.category);
}

// Amounts change for other items too; those aren't in the accessory database and are skipped.
void NewAccessoryTaskCollectionController::RefreshItem(const std::string& itemId) {
    if (const Accessory* const accessory = accessoryDatabase_.TryGetItem(itemId))
        Refresh(accessory->category);
}

// Adds or replaces a task. When the retriever finds none, the collection stays as it is.
void NewAccessoryTaskCollectionController::Refresh(const std::string& category) {
    if (auto task = accessoryTaskRetriever_.TryGetAccessoryTaskFromCategory(category))
        newAccessoryTaskCollection_.Add(std::move(*task));
}
