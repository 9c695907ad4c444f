// The one answer to "can this be given?", whoever owns the items. Ask it before something is
// offered or sold; IGameItemsDistributor then gives it.
#pragma once
#include <string>
#include <vector>

struct GameItemAmount;

struct IGivableItems {
    virtual ~IGivableItems() = default;
    // Empty if all of it can be given. Otherwise a sentence about the first thing that can't.
    virtual std::string WhyNot(const std::vector<GameItemAmount>& items) const = 0;
};
