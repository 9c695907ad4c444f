// Events for the tasks of all trees. taskTreeId is the id in the tree's data.
#pragma once
#include "foundation/events/event.h"

#include <string>

struct ITaskTree;

struct ITaskEvents {
    virtual ~ITaskEvents() = default;
    // Raised when the tree lists the task as completed, but not yet among the last completed ones.
    Event<const std::string& /*taskTreeId*/, ITaskTree&, const std::string& /*taskId*/>
        TaskCompleted;
    Event<const std::string& /*taskTreeId*/, ITaskTree&> LastCompletedTasksChanged;
};
