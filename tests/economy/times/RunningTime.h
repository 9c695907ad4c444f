// The services that count time in one run of the program. Each run needs a new object.
#pragma once
#include "boot/lifecycle/fake_life_cycle.h"
#include "economy/items/OwnedItems.h"
#include "economy/times/RegeneratingItemService.h"
#include "economy/times/UnlimitedItemsService.h"
#include "foundation/time/fake_calendar.h"
#include "persistence/store/TimeTracker.h"

struct RunningTime {
    explicit RunningTime(OwnedItems& items)
        : unlimited(items.inventory, timers, items.inventoryAnalytics),
          regeneration(timers, items.inventory, items.document, lifeCycle) {}

    FakeLifeCycle lifeCycle;
    TimeTracker timers{lifeCycle};
    UnlimitedItemsService unlimited;
    RegeneratingItemService regeneration;
};

struct SteppedCalendar : FakeCalendar {
    SteppedCalendar() : FakeCalendar(DateTime::On(2026, 1, 1)) {}
    void Pass(double seconds) {
        now = now + TimeSpan::FromSeconds(seconds);
        FiberCtrl::Step();
    }
};
