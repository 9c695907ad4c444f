// Decides which minigame the play button starts before the next main level.
#pragma once
#include "foundation/events/event.h"

#include <string>

struct IMinigame;

struct IMinigameMainProgressionModel {
    virtual ~IMinigameMainProgressionModel() = default;
    Event<> SlotsChanged;  // the next minigame may have changed, without new main progress

    // Returns the minigame that comes after this many completed levels, or null if there is none or
    // it isn't ready. Calls are cheap: missing files are requested once, then again with new
    // progress or when the player comes back to the game.
    virtual IMinigame* TryGetInjectedMinigame(int progression) const = 0;
    // Offers this minigame before every main level, until all of its own levels are won. An empty
    // id ends this.
    virtual void SetForcedMinigame(const std::string& id) = 0;
    // Turns the minigames between levels and in scenes on or off, until the game is closed. They
    // are off at first if the game was started with commands.
    virtual void SetMinigamesEnabled(bool globalEnabled) = 0;
    virtual bool AreMinigamesEnabled() const = 0;
    // Call this if a minigame couldn't be played. It's left out until there is new progress, or the
    // player comes back to the game.
    virtual void Exclude(const IMinigame& minigame) = 0;
};
