// Pieces with such a component stay on the board when the next region opens. Other pieces that
// can't fall are removed then, if pieces may still fall through their region.
#pragma once

struct IDontDestroyOnRegionChange {
    virtual ~IDontDestroyOnRegionChange() = default;
};
