// Offers the same minigame after every level.
#pragma once
#include "minigames/frame/IMinigameMainProgressionModel.h"

struct GivenSlots : IMinigameMainProgressionModel {
    IMinigame* TryGetInjectedMinigame(int) const override { return isEnabled ? minigame : nullptr; }
    void SetForcedMinigame(const std::string&) override {}
    void SetMinigamesEnabled(bool globalEnabled) override { isEnabled = globalEnabled; }
    bool AreMinigamesEnabled() const override { return isEnabled; }
    void Exclude(const IMinigame&) override { minigame = nullptr; }

    IMinigame* minigame = nullptr;
    bool isEnabled = true;
};
