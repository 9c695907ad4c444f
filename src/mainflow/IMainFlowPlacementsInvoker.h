// Runs the pop-ups that wait for the main screen. Buttons that lead to a level or backstage call
// RunAfterPopUps(), so that the pop-ups open first.
#pragma once
#include "foundation/events/event.h"
#include "foundation/fibers/enumerator_result.h"
#include "foundation/fibers/routine.h"

#include <functional>
#include <string>

class MainView;

struct IMainFlowPlacementsInvoker {
    virtual ~IMainFlowPlacementsInvoker() = default;
    // True if "Main" is due. It then runs instead of "MainFlowAppFocus".
    virtual bool ShouldRunFull() const = 0;
    virtual void SetShouldRunFull(bool shouldRun) = 0;
    virtual bool ShouldRunRefocus() const = 0;  // "MainFlowAppFocus" is due
    virtual void SetShouldRunRefocus(bool shouldRun) = 0;
    // If a link has arrived, makes "MainFlowAppFocus" due, so that pop-ups can answer the link.
    // Don't call this while a tutorial runs: the link would then have to wait until the player
    // returns to the game the next time.
    virtual void AllowPendingLinks() = 0;

    virtual bool ShouldRun() const = 0;  // at least one placement is due
    virtual bool CanRun() const = 0;     // a placement is due, and the main view is on top
    // Runs the action at once, or after the pop-ups that are due, so players needn't press twice.
    // The action is dropped if another one is already waiting, if a tutorial runs, or if a pop-up
    // leads the player elsewhere.
    virtual void RunAfterPopUps(std::function<void()> action) = 0;
    virtual Routine InvokePlacementsIfReady(MainView& mainView,
                                            EnumeratorResult<bool> flowWasBroken) = 0;
    Event<const std::string&> PlacementRan;  // the placement's id
};
