// The moves that a level starts with besides its own, and who gives or takes them.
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
