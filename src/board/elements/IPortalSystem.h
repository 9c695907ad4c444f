// Portals: cells through which pieces fall to another place. Boards without gravity have no such
// system.
#pragma once

class Cell;

struct IPortalSystem {
    virtual ~IPortalSystem() = default;
    virtual bool IsPortal(const Cell& cell) const = 0;
};
