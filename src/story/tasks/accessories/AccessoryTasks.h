// Free tasks that no episode contains: once the story has dressed a person, the player can put
// accessories on them. There is at most one task for each kind of accessory, such as earrings.
#pragma once
#include "foundation/events/event.h"
#include "story/customization/core/ICustomizableVisualizer.h"

#include <optional>
#include <string>
#include <vector>

struct Accessory;
struct EpisodeAccessories;
struct IAvailableCustomizationItemModel;
struct IChooseCustomizationFlowEvents;
struct ICustomizationItemsModel;
struct ICustomizationModel;
struct IEpisodeAccessoriesFactory;
struct IEpisodeModel;
template <class T> struct ICustomizationItemDatabase;

// Identifies what to choose for: the customizable of the accessory in the episode, its type, and
// the category of items that fit it. It holds copies of the ids, so it stays readable after the
// episode's data has changed.
struct AccessoryTask {
    std::string customizableId;
    CustomizableType customizableType = CustomizableType::Wardrobe;
    std::string category;
};

struct IAccessoryTaskRetriever {
    virtual ~IAccessoryTaskRetriever() = default;
    // Worked out anew on each call, because availability and editability can change at any time.
    // The order is that of the categories in the database.
    virtual std::vector<AccessoryTask> GetAccessoryTasks() = 0;
    // Empty if the current episode has no accessories, if the category isn't one of its
    // categories, or if the conditions for a task aren't met.
    virtual std::optional<AccessoryTask> TryGetAccessoryTaskFromCategory(
        const std::string& category) = 0;
    // Gives the same number as the size of GetAccessoryTasks.
    virtual int CountAvailableTasks() = 0;
};

class AccessoryTaskRetriever final : public IAccessoryTaskRetriever {
public:
    AccessoryTaskRetriever(const ICustomizationModel& customizationModel,
                           const IAvailableCustomizationItemModel& availableCustomizationItemModel,
                           const ICustomizationItemDatabase<Accessory>& database,
                           IEpisodeAccessoriesFactory& episodeAccessoriesFactory,
                           IEpisodeModel& episodeModel);

    std::vector<AccessoryTask> GetAccessoryTasks() override;
    std::optional<AccessoryTask> TryGetAccessoryTaskFromCategory(
        const std::string& category) override;
    // Builds the whole list to count it, so a caller that needs the tasks as well should fetch
    // them once and take the size.
    int CountAvailableTasks() override { return int(GetAccessoryTasks().size()); }

private:
    struct CategoryInfo {
        std::string id;
        std::vector<std::string> accessories;  // the items of this kind
    };
    // Not const, because it fills categories_ when that is empty.
    const std::vector<CategoryInfo>& Categories(const EpisodeAccessories& episode);
    // Judges one category by the present state of the models and changes nothing, so it can be
    // asked repeatedly.
    std::optional<AccessoryTask> TryGetAccessoryTask(const EpisodeAccessories& episode,
                                                     const CategoryInfo& category) const;
    const EpisodeAccessories* CurrentAccessories() const;

    const ICustomizationModel& customizationModel_;
    const IAvailableCustomizationItemModel& availableCustomizationItemModel_;
    const ICustomizationItemDatabase<Accessory>& database_;
    IEpisodeAccessoriesFactory& episodeAccessoriesFactory_;
    const IEpisodeModel& episodeModel_;
    // The categories of the current episode, in the order of the database. Filled when first
    // needed.
    std::vector<CategoryInfo> categories_;
    // Declared after categories_, which its callback clears. Members are destroyed in reverse
    // order, so the connection goes before the vector does.
    const Connection episodeChanged_;
};

// ---------------------------------------------------------------- new tasks
struct INewAccessoryTaskCollection {
    virtual ~INewAccessoryTaskCollection() = default;
    // True from the first Add until Clear.
    virtual bool HasAnyNew() const = 0;
    virtual const std::vector<AccessoryTask>& Tasks() const = 0;  // at most one for each category
    // Takes the place of an earlier task with the same category.
    virtual void Add(AccessoryTask task) = 0;
    // Nothing in the controller calls this; whoever has dealt with the new tasks must do it, or
    // HasAnyNew stays true.
    virtual void Clear() = 0;
};

class NewAccessoryTaskCollection final : public INewAccessoryTaskCollection {
public:
    bool HasAnyNew() const override { return !tasks_.empty(); }
    const std::vector<AccessoryTask>& Tasks() const override { return tasks_; }
    void Add(AccessoryTask task) override;
    void Clear() override { tasks_.clear(); }

private:
    // The most recently added task is last, also when it replaced an older one.
    std::vector<AccessoryTask> tasks_;
};

// Looks for new tasks when the story has dressed a person, and when the player gets an accessory.
class NewAccessoryTaskCollectionController {
public:
    // Connects to both events. Tasks that were already possible before that are not looked up
    // here.
    NewAccessoryTaskCollectionController(
        INewAccessoryTaskCollection& newAccessoryTaskCollection,
        IAccessoryTaskRetriever& accessoryTaskRetriever,
        ICustomizationItemsModel& customizationItemsModel,
        const ICustomizationItemDatabase<Accessory>& accessoryDatabase,
        IChooseCustomizationFlowEvents& customizationFlowEvents,
        IEpisodeAccessoriesFactory& episodeAccessoriesFactory, const IEpisodeModel& episodeModel);

private:
    // Takes the id of a customizable that isn't an accessory, and can refresh several categories.
    void RefreshType(const std::string& customizableId);
    // Takes the id of an item and refreshes one category at most.
    void RefreshItem(const std::string& itemId);
    void Refresh(const std::string& category);

    INewAccessoryTaskCollection& newAccessoryTaskCollection_;
    IAccessoryTaskRetriever& accessoryTaskRetriever_;
    const ICustomizationItemDatabase<Accessory>& accessoryDatabase_;
    IEpisodeAccessoriesFactory& episodeAccessoriesFactory_;
    const IEpisodeModel& episodeModel_;
    // These come after the references that their callbacks use, so the references are set before
    // an event can arrive and outlast the connections.
    const Connection flowEnded_, amountChanged_;
};
