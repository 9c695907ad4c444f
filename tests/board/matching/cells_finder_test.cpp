#include "board/BoardFrom.h"
#include "board/goals/DisabledGoalsTracker.h"
#include "board/matching/CellsFinder.h"

#include <gtest/gtest.h>

TEST(CellsFinder, TakesTheFirstFilterThatFindsAnything) {
    const Board board =
        BoardFrom({"R12h34", "", "1 = crate", "2 = G + cover", "3 = crate*1", "4 = glass"});
    std::vector<Cell*> cells;
    for (Cell& cell : board->Cells().Iterate(CellsFilter::AllCells)) cells.push_back(&cell);
    const CellsFinderFilter plain{.mandatoryComponents = {"Matchable"}},
        power{.mandatoryComponents = {"Power"}}, portals{.mandatoryComponents = {"Portal"}},
        uncovered{.mandatoryComponents = {"Matchable"}, .ignoreCellsWithBusyUpperMainLayer = true},
        weakest{.mandatoryComponents = {"Health"},
                .forbiddenComponents = {"Gravity", "HitByColour"}};
    const struct {
        std::vector<CellsFinderFilter> filters;
        std::string_view found;
    } cases[] = {{{plain}, "02"},  {{uncovered}, "0"}, {{portals, power, plain}, "3"},
                 {{weakest}, "4"}, {{portals}, ""},    {{}, ""},
                 {{{}}, "012345"}};
    for (const auto& [filters, expected] : cases) {
        std::string found;
        for (const Cell* const cell :
             CellsFinderFilters{filters}.FindCells(cells, DisabledGoalsTracker()))
            found += char('0' + cell->coord.x);
        EXPECT_EQ(found, expected);
    }
}
