// After a lost board some players are offered a few moves and boosters for money, as configured.
#pragma once
#include "foundation/events/event.h"

enum class RefillResult { Succeeded, Failed };

struct QuickRefillEventData {
    RefillResult Result = RefillResult::Failed;
    int NumberOfMovesAdded = 0;  // to the level that is played
};

struct IQuickRefillEvents {
    virtual ~IQuickRefillEvents() = default;
    Event<const QuickRefillEventData&> OnRefill;
};

// The offer within another view.
struct IQuickRefillWidget {
    virtual ~IQuickRefillWidget() = default;
    virtual bool TryShow() = 0;  // no: there is no offer, and the widget has gone
    virtual void Hide() = 0;
};
