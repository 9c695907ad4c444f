// Lets other modules add to the number of tasks that the player can pay for.
#pragma once
#include "foundation/events/event.h"

struct AffordableTaskCountWidgetProviderContext {
    int amount = 0;  // each provider adds its own number
};

struct IAffordableTaskCountWidgetProvider {
    virtual ~IAffordableTaskCountWidgetProvider() = default;
    Event<> Changed;  // its number may have changed
    virtual void Count(AffordableTaskCountWidgetProviderContext& context) const = 0;
};

struct IAffordableTaskCountWidgetProviderFactory {
    virtual ~IAffordableTaskCountWidgetProviderFactory() = default;
    virtual void Register(IAffordableTaskCountWidgetProvider& provider) = 0;
};
