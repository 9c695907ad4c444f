// Owners of the whole screen, and how it passes from one to the next.
#pragma once
#include "foundation/events/hook_list.h"

struct IFullScreenOwner {
    virtual ~IFullScreenOwner() = default;
    virtual Routine ScreenAcquired() = 0;  // builds its screen, normally while it is covered
    virtual void ScreenLost() = 0;
    virtual void ScreenReady() = 0;  // the screen is fully shown
};

// The main screen, between levels. No level is loaded while it owns the screen.
struct IMainMapState : IFullScreenOwner {};

struct IFullScreenTransition {
    virtual ~IFullScreenTransition() = default;
    virtual Routine TransitionOut() = 0;  // covers the screen
    virtual Routine TransitionIn() = 0;   // shows it again
    virtual void FullyOut() = 0;          // the screen is covered, and its owner changes next
};

struct ChangeInfo {
    std::shared_ptr<IFullScreenOwner> previousOwner, nextOwner;  // either may be null
};

// Don't run two of its routines at the same time: their steps would mix.
struct IFullScreenManager {
    HookList<ChangeInfo> PreChange;   // before the screen is covered
    HookList<ChangeInfo> MidChange;   // while it is covered; the new owner is on top
    HookList<ChangeInfo> PostChange;  // when it is shown again

    virtual ~IFullScreenManager() = default;
    virtual std::shared_ptr<IFullScreenOwner> Top() const = 0;
    virtual Routine Push(std::shared_ptr<IFullScreenOwner> owner) = 0;
    virtual Routine Pop() = 0;
    // Changes the owner within this call, without hooks or a transition. The new owner's
    // ScreenAcquired can't wait for a later frame.
    virtual void PushInstantly(std::shared_ptr<IFullScreenOwner> owner) = 0;
    virtual void PopInstantly() = 0;
    // Takes the screen from its owner and gives it back, with transition and hooks.
    virtual Routine ChangeToSameScreen() = 0;
    // Removes all owners without notifying them, for when all flows have ended.
    virtual void ForgetOwners() = 0;
};
