// Minigames that come in place of a main level.
#pragma once
#include "foundation/events/event.h"

#include <string>

struct IMinigame;

struct IMinigameMainProgressionModel {
    virtual ~IMinigameMainProgressionModel() = default;
    Event<> SlotsChanged;  // the answer may be another one now, without new main progress

    // After so many completed levels, if it is ready to be played; else none. Asking is cheap. What
    // is missing is fetched once, then again with new progress or when the player comes back.
    virtual IMinigame* TryGetInjectedMinigame(int progression) const = 0;
    virtual void SetForcedMinigame(const std::string& id) = 0;  // in every slot; empty: none
    // For the rest of the run, also in scenes. Runs with commands begin without them.
    virtual void SetMinigamesEnabled(bool globalEnabled) = 0;
    virtual bool AreMinigamesEnabled() const = 0;
    // It couldn't be played: the main levels go on without it until it is fetched again.
    virtual void PutAside(const IMinigame& minigame) = 0;
};
