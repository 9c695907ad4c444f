// Whether the story goes on. Other modules know it; tasks ask them.
#pragma once
#include "foundation/events/event.h"

struct ITaskEndOfContentProvider {
    virtual ~ITaskEndOfContentProvider() = default;
    virtual bool IsEndOfContent() const = 0;
};

struct ITaskEndOfContentProviderRegistry {
    virtual ~ITaskEndOfContentProviderRegistry() = default;
    virtual void Register(const ITaskEndOfContentProvider& provider) = 0;
};

struct ITaskEndOfContentEvents {
    virtual ~ITaskEndOfContentEvents() = default;
    Event<> EndOfContentClicked;  // the player wants a task, and there is none any more
};
