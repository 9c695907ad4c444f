// All boosters, by their ids.
#pragma once
#include "IBoardBooster.h"

#include <string>
#include <vector>

struct BoosterRegistry {
    static const IBoardBooster* TryGetBooster(std::string_view id);  // or null
    static const std::vector<std::string>& BoosterIds();
    static const std::vector<std::string>& BoosterNames();  // in the same order as the ids
};
