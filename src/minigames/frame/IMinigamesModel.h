// The player's progress in each minigame: the number of the next level, counted from 0.
#pragma once
#include "foundation/events/event.h"

struct IMinigame;

struct IMinigamesModel {
    virtual ~IMinigamesModel() = default;
    Event<const IMinigame&> ProgressChanged;  // raised even if the value is the same

    virtual void SetProgress(const IMinigame& minigame, int progress) = 0;  // also saves it
    virtual int GetProgress(const IMinigame* minigame) const = 0;
};
