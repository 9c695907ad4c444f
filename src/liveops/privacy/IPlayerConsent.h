// A question to the player before the game begins, for example about the terms. Modules add theirs
// when they are created. The questions appear one after another during the loading screen.
#pragma once
#include "foundation/fibers/routine.h"

struct IPlayerConsent {
    virtual ~IPlayerConsent() = default;
    virtual int GetPriority() const = 0;  // the highest one is asked first
    // Called right before Show, because earlier answers may have changed this.
    virtual bool ShouldShow() const = 0;
    virtual Routine Show() = 0;  // the next question is only asked after this has ended
};

struct IPlayerConsentRegistry {
    virtual ~IPlayerConsentRegistry() = default;
    // playerConsent must live as long as the program.
    virtual void AddConsent(IPlayerConsent& playerConsent) = 0;
};

struct IPlayerConsentsPresenter {
    virtual ~IPlayerConsentsPresenter() = default;
    virtual Routine Show() = 0;
    virtual bool IsAsking() const = 0;
    // True once all questions of this start have been asked, but not in the frame of the last
    // answer: if that answer quits the game, the game only ends after the frame.
    virtual bool HasAsked() const = 0;
};
