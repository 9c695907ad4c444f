// A marker of records whose effect outlives their scene. Who passes scenes over, as a jump in the
// story does, has to make up for it.
#pragma once

struct IHistoryTrackedAction {
    virtual ~IHistoryTrackedAction() = default;
};
