/*
 * Keeps minigames in the order of registration and finds them by id, one by one.
 */
#include "MinigamesRegistry.h"

#include "IMinigame.h"

#include <stdexcept>

void MinigamesRegistry::RegisterMinigame(IMinigame& minigame) {
    // Checked first, so a refused minigame isn't added.
    if (TryGetMinigame(minigame.Id()))
        throw std::runtime_error("Duplicate minigame id " + minigame.Id());
    minigames_.push_back(&minigame);
}

IMinigame* MinigamesRegistry::TryGetMinigame(std::string_view id) const {
    for (IMinigame* const minigame : minigames_)
        if (minigame->Id() == id) return minigame;
    return nullptr;
}
