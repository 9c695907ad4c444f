// A value for each position of the grid. Positions outside it return T() and ignore new values. If
// the grid may have grown, call Fit first.
#pragma once
#include "Cells.h"

template <class T> class PerCell {
public:
    PerCell() = default;
    explicit PerCell(const Cells& cells)
        : columns_(cells.Columns()), rows_(cells.Rows()), values_(IndexOf({0, rows_})) {}

    T Get(Coord at) const { return IsInBounds(at) ? values_[IndexOf(at)] : T(); }

    void Set(Coord at, T value) {
        if (IsInBounds(at)) values_[IndexOf(at)] = value;
    }

    // Adapts to the grid's current size. Positions that are still on the grid keep their values.
    void Fit(const Cells& cells) {
        if (columns_ == cells.Columns() && rows_ == cells.Rows()) return;
        PerCell fitted(cells);
        for (int x = 0; x < columns_; ++x)
            for (int y = 0; y < rows_; ++y) fitted.Set({x, y}, Get({x, y}));
        *this = std::move(fitted);
    }

    auto begin() { return values_.begin(); }
    auto end() { return values_.end(); }

private:
    bool IsInBounds(Coord at) const {
        return unsigned(at.x) < unsigned(columns_) && unsigned(at.y) < unsigned(rows_);
    }

    std::size_t IndexOf(Coord at) const { return std::size_t(at.x + at.y * columns_); }

    int columns_ = 0, rows_ = 0;
    std::vector<T> values_;
};
