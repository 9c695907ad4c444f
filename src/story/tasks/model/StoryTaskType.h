// The kind of place in which a task happens, as its button shows it.
#pragma once
#include "foundation/records/members.h"

struct StoryTaskData;

// PaidTaskPresents saves the numbers, so add new kinds at the end. Otherwise players could miss a
// present or get it twice.
NAMED_ENUM(StoryTaskType, Undefined, Interior, Wardrobe, Salon)

struct IStoryTaskTypeProvider {
    virtual ~IStoryTaskTypeProvider() = default;
    virtual StoryTaskType GetTaskType(const StoryTaskData& task) const = 0;
};
