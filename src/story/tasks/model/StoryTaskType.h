// The kind of place in which a task happens, as its button shows it.
#pragma once
#include "foundation/records/members.h"

struct StoryTaskData;

NAMED_ENUM(StoryTaskType, Undefined, Interior, Wardrobe, Salon)

struct IStoryTaskTypeProvider {
    virtual ~IStoryTaskTypeProvider() = default;
    virtual StoryTaskType GetTaskType(const StoryTaskData& task) const = 0;
};
