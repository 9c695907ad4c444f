// The yardstick for the board's rules: finds the groups on a 9 × 9 board, given its colours as 81
// bytes.
#pragma once
#include <array>

struct FloodFill {
    static constexpr int side = 9, cells = side * side;
    using Bytes = std::array<unsigned char, std::size_t(cells)>;

    // Returns the number of groups.
    static int Run(const Bytes& colours) {
        Bytes found{};
        int groups = 0;
        for (int start = 0; start < cells; ++start) {
            if (found[std::size_t(start)]) continue;
            ++groups;
            std::array<int, std::size_t(cells)> open;
            int count = 0;
            const auto visit = [&](int cell) {
                found[std::size_t(cell)] = 1;
                open[std::size_t(count++)] = cell;
            };
            const auto look = [&](int from, int to) {
                if (!found[std::size_t(to)] &&
                    colours[std::size_t(from)] == colours[std::size_t(to)])
                    visit(to);
            };
            for (visit(start); count > 0;) {
                const int at = open[std::size_t(--count)];
                if (at % side > 0) look(at, at - 1);
                if (at % side < side - 1) look(at, at + 1);
                if (at >= side) look(at, at - side);
                if (at < cells - side) look(at, at + side);
            }
        }
        return groups;
    }
};
