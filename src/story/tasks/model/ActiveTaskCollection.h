/*
 * Keeps the current episode's tasks in memory for code that shows or counts them, and declares the
 * controller that refills them. The list changes only through Clear and Add, and neither tells
 * listeners. A refill therefore needs Clear, one Add for each task and then InvokeChanged, in that
 * order. The collection holds its four services by reference, so they must outlive it.
 */
#pragma once
#include "IActiveTaskCollection.h"

struct IEpisodeModel;
struct IFirstTaskEvaluator;
struct ITaskCostCalculator;
struct ITaskEndOfContentProvider;
struct ITaskEvents;
struct ITaskProgressBarController;
struct ITaskTree;
struct ITaskTreeFactory;

class ActiveTaskCollection final : public IActiveTaskCollection {
public:
    ActiveTaskCollection(const ITaskEndOfContentProvider& taskEndOfContentProvider,
                         IFirstTaskEvaluator& firstTaskEvaluator,
                         const ITaskCostCalculator& taskCostCalculator,
                         const IEpisodeModel& episodeModel)
        : taskEndOfContentProvider_(taskEndOfContentProvider),
          firstTaskEvaluator_(firstTaskEvaluator),
          taskCostCalculator_(taskCostCalculator),
          episodeModel_(episodeModel) {}

    const Episode* ActiveEpisode() const override;
    // Returned by value, so a caller can keep looping over its result while the collection is
    // refilled. The data pointers inside still point to shared task data.
    std::vector<ActiveTask> IterateActiveTasks() const override;
    bool HasAnyActiveTasks() const override;
    bool HasAnyActiveAutomaticTasks() const override;
    int CountAffordableActiveTasks(int currencyAmount) const override;

    int CountActiveTasksInLocation(std::string_view locationId) const override;
    std::vector<ActiveTask> IterateTasksInLocation(std::string_view locationId) const override;
    bool IsLocationIdActive(std::string_view locationId) const override;
    std::optional<std::string> TryFindLocationIdFromActiveTasks(
        const std::vector<std::string>& prioritizedLocationIds) const override;
    std::optional<ActiveTask> TryFindCompletedTaskFromCustomizableId(
        std::string_view customizableId) const override;

    void Clear() override { activeTasks_.clear(); }
    // Appends without sorting or looking for duplicates. The caller has to add the open tasks
    // before the completed ones to keep the order that the interface promises.
    void Add(ActiveTask activeTask) override { activeTasks_.push_back(activeTask); }
    void InvokeChanged() override { Changed.Raise(); }

private:
    bool IsAtEndOfEpisodeButNotStory() const;
    bool CanTaskBePurchased(const ActiveTask& task, int currencyAmount) const;

    const ITaskEndOfContentProvider& taskEndOfContentProvider_;
    IFirstTaskEvaluator& firstTaskEvaluator_;
    const ITaskCostCalculator& taskCostCalculator_;
    const IEpisodeModel& episodeModel_;
    std::vector<ActiveTask> activeTasks_;
};

// Refills the collection when the episode changes or one of its tasks is done. Progress bars are
// notified first, because their controller is created earlier.
class ActiveTaskCollectionController {
public:
    // hearsFirst has no field here. Asking for it makes sure that the progress bar controller
    // already exists when this one is constructed.
    ActiveTaskCollectionController(IActiveTaskCollection& activeTaskCollection,
                                   IEpisodeModel& episodeModel, ITaskEvents& taskEvents,
                                   ITaskTreeFactory& taskTreeFactory,
                                   const ITaskProgressBarController& hearsFirst);

private:
    // Events cover the tasks of all trees, so the tree passed in isn't necessarily that of the
    // current episode.
    void TaskCompleted(const ITaskTree& taskTree);
    void Refresh();

    IActiveTaskCollection& activeTaskCollection_;
    const IEpisodeModel& episodeModel_;
    ITaskTreeFactory& taskTreeFactory_;
    // Declared last, so they are initialised after the references above, which a handler may need.
    const Connection episodeChanged_, taskCompleted_;
};
