// What happens to the tasks of all trees. The id is that of the tree's data.
#pragma once
#include "foundation/events/event.h"

#include <string>

struct ITaskTree;

struct ITaskEvents {
    virtual ~ITaskEvents() = default;
    // The tree already has it among the completed ones, not yet among the last ones.
    Event<const std::string& /*taskTreeId*/, ITaskTree&, const std::string& /*taskId*/>
        TaskCompleted;
    Event<const std::string& /*taskTreeId*/, ITaskTree&> LastCompletedTasksChanged;
};
