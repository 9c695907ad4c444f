// Picks cells by what lies in them, for those who put pieces in place of others.
#pragma once
#include "foundation/records/members.h"

#include <vector>

class Cell;
class Piece;
struct IGoalsTracker;

struct CellsFinderFilter {
    std::vector<std::string> mandatoryComponents;    // the main piece has all of these,
    std::vector<std::string> forbiddenComponents;    // and none of these
    bool ignoreCellsWithBusyUpperMainLayer = false;  // nothing may lie above it
    bool ignoreActiveGoalsPiece = false;             // no goal may need it

    void Members(MemberList& m);
    void OnMembersRead();  // "None" and names that nobody knows don't count
    bool Accepts(const Cell& cell, const IGoalsTracker& goals) const;
};

// The first filter that finds anything wins.
struct CellsFinderFilters {
    std::vector<CellsFinderFilter> filters;

    void Members(MemberList& m) { m("filters", filters); }

    // In the order of the possible cells. Where pieces need Health, only those with the least of
    // it.
    std::vector<Cell*> FindCells(const std::vector<Cell*>& possibleCells,
                                 const IGoalsTracker& goals) const;
};
