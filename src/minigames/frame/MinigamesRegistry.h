/*
 * Declares a list of minigames with unique ids.
 */
#pragma once
#include "IMinigamesRegistry.h"

class MinigamesRegistry final : public IMinigamesRegistry {
public:
    void RegisterMinigame(IMinigame& minigame) override;
    IMinigame* TryGetMinigame(std::string_view id) const override;
    const std::vector<IMinigame*>& IterateMinigames() const override { return minigames_; }

private:
    /* Not owned; registered minigames must outlive the registry. */
    std::vector<IMinigame*> minigames_;
};
