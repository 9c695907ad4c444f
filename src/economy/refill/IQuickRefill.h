// An offer when the player has lost a level: a few moves and boosters for money, as configured.
#pragma once
#include "foundation/events/event.h"

enum class RefillResult { Succeeded, Failed };

struct QuickRefillEventData {
    RefillResult Result = RefillResult::Failed;
    int NumberOfMovesAdded = 0;  // to the current level
};

struct IQuickRefillEvents {
    virtual ~IQuickRefillEvents() = default;
    Event<const QuickRefillEventData&> OnRefill;
};

// The offer within another view.
struct IQuickRefillWidget {
    virtual ~IQuickRefillWidget() = default;
    virtual bool TryShow() = 0;  // false if there is no offer; the widget is then hidden
    virtual void Hide() = 0;
};
