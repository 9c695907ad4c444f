// What a player is asked before the game begins. Modules add their question while they are built;
// the questions come one after another behind the loading screen.
#pragma once
#include "foundation/fibers/routine.h"

struct IPlayerConsent {
    virtual ~IPlayerConsent() = default;
    virtual int GetPriority() const = 0;  // the highest one comes first
    // Asked when its turn has come: what was answered before may have changed it.
    virtual bool ShouldShow() const = 0;
    virtual Routine Show() = 0;  // until the player has answered
};

struct IPlayerConsentRegistry {
    virtual ~IPlayerConsentRegistry() = default;
    // It must live as long as the program.
    virtual void AddConsent(IPlayerConsent& playerConsent) = 0;
};

struct IPlayerConsentsPresenter {
    virtual ~IPlayerConsentsPresenter() = default;
    virtual Routine Show() = 0;
    virtual bool IsAsking() const = 0;
    // All of them, in this start. Not yet in the frame of the last answer: one that ends the game
    // ends it with that frame.
    virtual bool HasAsked() const = 0;
};
