// All minigames, in the order in which they were registered. Players also see them in this order.
#pragma once
#include <string_view>
#include <vector>

struct IMinigame;

struct IMinigamesRegistry {
    virtual ~IMinigamesRegistry() = default;
    virtual void RegisterMinigame(IMinigame& minigame) = 0;  // throws if the id is taken
    virtual IMinigame* TryGetMinigame(std::string_view id) const = 0;
    virtual const std::vector<IMinigame*>& IterateMinigames() const = 0;
    int Count() const { return int(IterateMinigames().size()); }
};
