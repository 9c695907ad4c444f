// Minigames that come in place of a main level.
#pragma once

struct Minigame;

struct IMinigameMainProgressionModel {
    virtual ~IMinigameMainProgressionModel() = default;
    // After so many completed levels, if it is ready to be played; else null.
    virtual const Minigame* TryGetInjectedMinigame(int mainProgress) const = 0;
    virtual void SetMinigamesEnabled(bool globalEnabled) = 0;  // for the rest of the run
};
