// Pieces with such a component stay on the board when their region is left. Other pieces are
// removed if they would stop what falls through the region.
#pragma once

struct IDontDestroyOnRegionChange {
    virtual ~IDontDestroyOnRegionChange() = default;
};
