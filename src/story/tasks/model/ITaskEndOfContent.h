// Whether the story has ended. Modules that know this register a provider.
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
