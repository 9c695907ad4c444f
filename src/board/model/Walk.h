// A loop over a list of pointers that skips null and everything that doesn't fit:
// for (Cell& cell : cells.Iterate(filter)).
#pragma once
#include <cstddef>

[[noreturn]] void FailListChangedDuringWalk();

// Increases whenever a list grows or shrinks, which it mustn't do in a loop over it. To remove
// entries, collect them first.
using ChangeCount = unsigned;
inline constexpr ChangeCount neverChanges = 0;

template <class T, class Fits> class Walk {
public:
    struct End {};

    class Iterator {
    public:
        Iterator(const Walk& walk) : walk_(walk), at_(walk.first_) { Skip(); }

        T& operator*() const { return **at_; }

        Iterator& operator++() {
            ++at_;
            Skip();
            return *this;
        }

        bool operator!=(End) const { return at_ != walk_.end_; }

    private:
        void Skip() {
            if (*walk_.changes_ != walk_.changesBefore_) FailListChangedDuringWalk();
            while (at_ != walk_.end_ && !(*at_ && walk_.fits_(**at_))) ++at_;
        }

        const Walk& walk_;
        T* const* at_;
    };

    Walk(T* const* first, std::size_t count, Fits fits, const ChangeCount& changes = neverChanges)
        : first_(first),
          end_(first + count),
          fits_(fits),
          changes_(&changes),
          changesBefore_(changes) {}

    Iterator begin() const { return *this; }
    End end() const { return {}; }

private:
    T* const* first_;
    T* const* end_;
    Fits fits_;
    const ChangeCount* changes_;
    ChangeCount changesBefore_;
};
