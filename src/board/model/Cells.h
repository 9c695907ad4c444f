// The grid. A position can be without a cell, and cells can be disabled for a while.
#pragma once
#include "Cell.h"

#include <deque>

// Disables parts of the board, such as locked areas and later regions. The answers may change at
// any time. For positions without a cell, IsCellDisabled gets null.
struct IDisabledCellPredicate {
    virtual ~IDisabledCellPredicate() = default;
    virtual bool IsCellDisabled(const Cell* cell) const = 0;
    virtual bool IsLocationDisabled(Coord at) const = 0;
};

class Cells {
public:
    static constexpr int maxSideLength = 1000;

    Cells() = default;
    Cells(const Cells&) = delete;

    int Columns() const { return columns_; }
    int Rows() const { return rows_; }

    // Keeps the old cells that are within the new grid, unless their location is disabled.
    void Resize(int columns, int rows);
    Cell* CreateCell(Coord at);

    bool IsInBounds(Coord at) const {
        return unsigned(at.x) < unsigned(columns_) && unsigned(at.y) < unsigned(rows_);
    }

    int IndexOf(Coord at) const { return at.x + at.y * columns_; }

    Cell* GetAll(Coord at) const { return IsInBounds(at) ? lookup_[IndexOf(at)] : nullptr; }

    Cell* Get(Coord at, CellsFilter filter) const {
        Cell* const cell = GetAll(at);
        return filter == CellsFilter::OnlyEnabledCells && IsCellDisabled(cell) ? nullptr : cell;
    }

    Cell* Get(int x, int y, CellsFilter filter) const { return Get(Coord{x, y}, filter); }
    bool HasCell(Coord at, CellsFilter filter) const { return Get(at, filter); }

    Cell* GetNeighbor(Coord from, Coord offset, CellsFilter filter) const {
        return Get(from + offset, filter);
    }

    Cell* GetNeighbor(const Cell& from, Coord offset, CellsFilter filter) const {
        return Get(from.coord + offset, filter);
    }

    NeighborCells GetNeighbors(Coord at, CellsFilter filter) const;

    // The next cell in a direction, even across holes. Null if there is none, or if the filter
    // excludes it.
    Cell* FindNextCell(const Cell& origin, Coord direction, CellsFilter filter) const;

    // Row by row from the bottom up. Random results depend on this order, and on that of
    // IterateLocations.
    auto Iterate(CellsFilter filter) const {
        return Walk(lookup_.data(), lookup_.size(), EnabledCells{*this, filter}, changes_);
    }

    // Column by column, including positions without a cell.
    RecycledList<Coord> IterateLocations(CellsFilter filter) const;

    bool IsCellDisabled(const Cell* cell) const {
        return !predicates_.empty() && IsDisabledByPredicate(cell);
    }

    bool IsLocationDisabled(Coord at) const;
    void RegisterDisabledCellPredicate(const IDisabledCellPredicate& predicate);

    Event<> EnabledCellsChanged;
    void InvokeEnabledCellsChanged() { EnabledCellsChanged.Raise(); }

    Cell* const* Unsafe_RawCellData() const { return lookup_.data(); }  // indexed by IndexOf

private:
    struct EnabledCells {
        const Cells& cells;
        CellsFilter filter;

        bool operator()(const Cell& cell) const {
            return filter == CellsFilter::AllCells || !cells.IsCellDisabled(&cell);
        }
    };

    bool IsDisabledByPredicate(const Cell* cell) const;

    int columns_ = 0, rows_ = 0;
    std::vector<Cell*> lookup_;
    std::deque<Cell> store_;  // cells never move in memory, and exist as long as the grid
    ChangeCount changes_ = 0;
    std::vector<const IDisabledCellPredicate*> predicates_;
};

// Both include all cells, even disabled ones. The unit is the size of a cell.
Vector2 GetCellBounds(const Cells& cells);
Vector2 GetBoardCentre(const Cells& cells);
