// Who owns the screen, and how it is handed over.
#pragma once
#include "foundation/events/hook_list.h"

struct IFullScreenOwner {
    virtual ~IFullScreenOwner() = default;
    virtual Routine ScreenAcquired() = 0;  // builds its screen, which is still covered
    virtual void ScreenLost() = 0;
    virtual void ScreenReady() = 0;  // the screen is fully shown
};

// A map between the levels: while it has the screen, none of them is loaded.
struct IMainMapState : IFullScreenOwner {};

struct IFullScreenTransition {
    virtual ~IFullScreenTransition() = default;
    virtual Routine TransitionOut() = 0;  // covers the screen
    virtual Routine TransitionIn() = 0;   // shows it again
    virtual void FullyOut() = 0;          // it is covered, and changes hands now
};

struct ChangeInfo {
    std::shared_ptr<IFullScreenOwner> previousOwner, nextOwner;  // either may be none
};

// Its routines run one after another: two changes at once would mix their steps.
struct IFullScreenManager {
    HookList<ChangeInfo> PreChange;   // before the screen is covered
    HookList<ChangeInfo> MidChange;   // while it is covered; the new owner is on top
    HookList<ChangeInfo> PostChange;  // when it is shown again

    virtual ~IFullScreenManager() = default;
    virtual std::shared_ptr<IFullScreenOwner> Top() const = 0;
    virtual Routine Push(std::shared_ptr<IFullScreenOwner> owner) = 0;
    virtual Routine Pop() = 0;
    // Within the call, without hooks and transition: the owner can't wait for a later frame.
    virtual void PushInstantly(std::shared_ptr<IFullScreenOwner> owner) = 0;
    virtual void PopInstantly() = 0;
    // As if the screen had changed hands and come back: what follows a change runs again.
    virtual Routine ChangeToSameScreen() = 0;
    // All flows have ended, and nobody is told: the next owner is the first one.
    virtual void ForgetOwners() = 0;
};
