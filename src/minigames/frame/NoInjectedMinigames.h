// Stands in until there are minigames.
#pragma once
#include "IMinigameMainProgressionModel.h"

struct NoInjectedMinigames : IMinigameMainProgressionModel {
    const Minigame* TryGetInjectedMinigame(int) const override { return nullptr; }
    void SetMinigamesEnabled(bool) override {}
};
