// Reports whether the story has ended. The answer comes from providers that other modules register.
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
    Event<> EndOfContentClicked;  // the player asked for a task, but none are left
};
