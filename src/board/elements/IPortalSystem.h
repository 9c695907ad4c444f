// Cells through which pieces fall to another place. Boards may have none.
#pragma once

class Cell;

struct IPortalSystem {
    virtual ~IPortalSystem() = default;
    virtual bool IsPortal(const Cell& cell) const = 0;
};
