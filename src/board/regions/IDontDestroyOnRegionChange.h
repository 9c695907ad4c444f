// Marks the component of a piece that stays when others make room for what falls through the region
// that is left.
#pragma once

struct IDontDestroyOnRegionChange {
    virtual ~IDontDestroyOnRegionChange() = default;
};
