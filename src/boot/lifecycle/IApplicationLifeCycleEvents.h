// Notifies modules when boot has completed, and when the player returns to the game.
#pragma once
#include "foundation/events/event.h"
#include "foundation/fibers/routine.h"

struct IApplicationLifeCycleEvents {
    virtual ~IApplicationLifeCycleEvents() = default;

    // Raised when the player returns, but never before boot has completed.
    Event<> ApplicationWillEnterForeground;
    Event<> BootCompleted;  // raised once, with the main flow on the stack

    virtual void BootWasCompleted() = 0;
    // Asks the player something before boot has completed. If the game is closed meanwhile, the
    // start doesn't count as failed. After a failed start, the next one deletes the downloaded
    // configuration (ConfigurationSystem).
    virtual Routine WaitForPlayer(Routine question) { return question; }
    virtual bool DidCompleteBootstrappingPreviousSession() const = 0;
};
