// All minigames of the program, in the order in which they came. That is theirs on the screen, too.
#pragma once
#include <string_view>
#include <vector>

struct IMinigame;

struct IMinigamesRegistry {
    virtual ~IMinigamesRegistry() = default;
    virtual void RegisterMinigame(IMinigame& minigame) = 0;  // throws for an id that is there
    virtual IMinigame* TryGetMinigame(std::string_view id) const = 0;
    virtual const std::vector<IMinigame*>& IterateMinigames() const = 0;
    int Count() const { return int(IterateMinigames().size()); }
};
