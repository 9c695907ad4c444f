// The pop-ups that wait for the main screen. While some do, its buttons stay quiet: ask CanRun().
#pragma once
#include "foundation/events/event.h"
#include "foundation/fibers/enumerator_result.h"
#include "foundation/fibers/routine.h"

#include <string>

class MainView;

struct IMainFlowPlacementsInvoker {
    virtual ~IMainFlowPlacementsInvoker() = default;
    virtual bool ShouldRunFull() const = 0;  // the placement "Main" is due; it covers the other one
    virtual void SetShouldRunFull(bool shouldRun) = 0;
    virtual bool ShouldRunRefocus() const = 0;  // "MainFlowAppFocus" is
    virtual void SetShouldRunRefocus(bool shouldRun) = 0;
    // A window that is in sight all the time never comes back, and its links have to be answered,
    // too. Call it while no lesson runs: that would keep them away until the next return.
    virtual void LetLinksIn() = 0;

    virtual bool ShouldRun() const = 0;  // either is due
    virtual bool CanRun() const = 0;     // and the main screen is on top
    virtual Routine InvokePlacementsIfReady(MainView& mainView,
                                            EnumeratorResult<bool> flowWasBroken) = 0;
    Event<const std::string&> PlacementRan;  // its id
};
