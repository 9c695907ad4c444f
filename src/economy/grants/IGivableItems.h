// Checks whether items can be given, whichever modules own them. Use this before you offer or sell
// something; IGameItemsDistributor then gives it.
#pragma once
#include <string>
#include <vector>

struct GameItemAmount;

struct IGivableItems {
    virtual ~IGivableItems() = default;
    // Returns an empty string if all items can be given, or a sentence about the first that can't.
    virtual std::string FindProblem(const std::vector<GameItemAmount>& items) const = 0;
};
