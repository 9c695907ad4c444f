// The tasks of the current episode, for everything that shows or counts them.
#pragma once
#include "foundation/events/event.h"

#include <optional>
#include <string>
#include <vector>

struct Episode;
struct StoryTaskData;

struct ActiveTask {
    const StoryTaskData* data;
    bool isComplete;
};

// Holds the open tasks, followed by the completed ones. Tasks that can't be done yet are left out.
struct IActiveTaskCollection {
    virtual ~IActiveTaskCollection() = default;
    Event<> Changed;

    virtual const Episode* ActiveEpisode() const = 0;
    virtual std::vector<ActiveTask> IterateActiveTasks() const = 0;  // only the open ones
    // True if a task is open, or if the episode is completed and isn't the last one.
    virtual bool HasAnyActiveTasks() const = 0;
    virtual bool HasAnyActiveAutomaticTasks() const = 0;
    // The number of tasks that this amount of the episode's currency can pay for, each on its own.
    // Moving on to the next episode counts as one.
    virtual int CountAffordableActiveTasks(int currencyAmount) const = 0;

    virtual int CountActiveTasksInLocation(std::string_view locationId) const = 0;
    virtual std::vector<ActiveTask> IterateTasksInLocation(std::string_view locationId) const = 0;
    virtual bool IsLocationIdActive(std::string_view locationId) const = 0;
    // The place of the first open task in one of these places, or else of the first open task.
    virtual std::optional<std::string> TryFindLocationIdFromActiveTasks(
        const std::vector<std::string>& prioritizedLocationIds) const = 0;
    virtual std::optional<ActiveTask> TryFindCompletedTaskFromCustomizableId(
        std::string_view customizableId) const = 0;

    // For refilling the collection. Only InvokeChanged raises the event.
    virtual void Clear() = 0;
    virtual void Add(ActiveTask activeTask) = 0;
    virtual void InvokeChanged() = 0;
};
