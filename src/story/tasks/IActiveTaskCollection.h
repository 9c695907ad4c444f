// The tasks that the player could do next.
#pragma once

struct IActiveTaskCollection {
    virtual ~IActiveTaskCollection() = default;
    // At the end of an episode the way on counts as one.
    virtual int CountAffordableActiveTasks(int stars) const = 0;
    virtual bool HasAnyActiveAutomaticTasks() const = 0;  // they begin by themselves
};
