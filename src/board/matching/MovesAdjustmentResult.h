// Moves that are added to a level or taken away when it starts, listed by their source.
#pragma once
#include <string>
#include <vector>

struct MovesAdjustedById {
    std::string id;
    int moves = 0;  // below 0: taken away
};

struct MovesAdjustmentResult {
    int totalMovesAdjustment = 0;
    std::vector<MovesAdjustedById> movesByIds;
};
