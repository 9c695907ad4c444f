/*
 * Checks which cells a list of filters picks from a one-row board, and what becomes of bad values
 * when filters and booster settings are decoded from JSON. Filters are tried by priority: the
 * first one that finds a cell decides the result, and later ones add nothing to it. The decoding
 * tests need no board, because unusable names and speeds are already replaced or dropped when
 * Decode returns.
 */
#include "board/BoardFrom.h"
#include "board/goals/DisabledGoalsTracker.h"
#include "board/matching/BoosterSettings.h"
#include "foundation/log/recorded_log.h"
#include "foundation/records/json_serializer.h"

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
    // With {portals, power, plain} no cell has a portal, the power piece h stands in column 3, and
    // the cells of plain are not added. An empty list finds nothing, whereas a single filter
    // without conditions finds all six cells.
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

// A misspelt name among the mandatory components would otherwise rule out every cell.
TEST(CellsFinder, LeavesOutNamesThatNoPieceCouldHave) {
    RecordedLog log;
    const auto filter = JsonSerializer::Decode<CellsFinderFilter>(
        R"({"mandatoryComponents": ["None", "Matchable", "Machable"], "forbiddenComponents": ["None", "Powr"]})");
    EXPECT_EQ(filter->mandatoryComponents, std::vector<std::string>{"Matchable"});
    EXPECT_TRUE(filter->forbiddenComponents.empty());
    // Dropped names are reported, except None, which is removed silently.
    const std::string told = log.Take();
    EXPECT_TRUE(told.contains("Machable") && told.contains("Powr")) << told;
    EXPECT_FALSE(told.contains("None")) << told;
}

TEST(BoosterSettings, HitSpeedsAreAlwaysPositive) {
    const RecordedLog log;
    const auto settings = JsonSerializer::Decode<BoosterSettings>(
        R"({"hitRowHitSpeed": 0, "hitColumnHitSpeed": -3})");
    EXPECT_GT(settings->hitRowHitSpeed, 0);
    EXPECT_GT(settings->hitColumnHitSpeed, 0);
}
