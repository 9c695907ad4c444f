// How far the player has come in each minigame: the number of the next level, counted from 0.
#pragma once
#include "foundation/events/event.h"

struct IMinigame;

struct IMinigamesModel {
    virtual ~IMinigamesModel() = default;
    Event<const IMinigame&> ProgressChanged;  // also by the same value

    virtual void SetProgress(const IMinigame& minigame, int progress) = 0;  // and stores it
    virtual int GetProgress(const IMinigame* minigame) const = 0;
};
