// The tasks of the present episode for all who show or count them.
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

// It holds the open tasks, then also the completed ones, but none that can't be done yet.
struct IActiveTaskCollection {
    virtual ~IActiveTaskCollection() = default;
    Event<> Changed;

    virtual const Episode* ActiveEpisode() const = 0;
    virtual std::vector<ActiveTask> IterateActiveTasks() const = 0;  // the open ones
    // An open one, or a completed episode that isn't the last one.
    virtual bool HasAnyActiveTasks() const = 0;
    virtual bool HasAnyActiveAutomaticTasks() const = 0;
    // How many can be paid for with this amount of the episode's currency. Going on to the next
    // episode counts as one.
    virtual int CountAffordableActiveTasks(int currencyAmount) const = 0;

    virtual int CountActiveTasksInLocation(std::string_view locationId) const = 0;
    virtual std::vector<ActiveTask> IterateTasksInLocation(std::string_view locationId) const = 0;
    virtual bool IsLocationIdActive(std::string_view locationId) const = 0;
    // Of the first open task in one of these places, or else of the first one at all.
    virtual std::optional<std::string> TryFindLocationIdFromActiveTasks(
        const std::vector<std::string>& prioritizedLocationIds) const = 0;
    virtual std::optional<ActiveTask> TryFindCompletedTaskFromCustomizableId(
        std::string_view customizableId) const = 0;

    // For its controller: only the last one raises the event.
    virtual void Clear() = 0;
    virtual void Add(ActiveTask activeTask) = 0;
    virtual void InvokeChanged() = 0;
};
