// Portals: cells that pieces fall through to another part of the board. Boards without gravity
// don't have this system.
#pragma once

class Cell;

struct IPortalSystem {
    virtual ~IPortalSystem() = default;
    virtual bool IsPortal(const Cell& cell) const = 0;
};
