// Finds cells by their contents, for code that replaces pieces.
#pragma once
#include "foundation/records/members.h"

#include <vector>

class Cell;
class Piece;
struct IGoalsTracker;

struct CellsFinderFilter {
    std::vector<std::string> mandatoryComponents;    // the main piece must have all of these
    std::vector<std::string> forbiddenComponents;    // and none of these
    bool ignoreCellsWithBusyUpperMainLayer = false;  // nothing may be above the main piece
    bool ignoreActiveGoalsPiece = false;             // no goal may need the piece

    void Members(MemberList& m);
    void OnMembersRead();  // removes "None" and unknown names
    bool Accepts(const Cell& cell, const IGoalsTracker& goals) const;
};

// The first filter that finds anything wins.
struct CellsFinderFilters {
    std::vector<CellsFinderFilter> filters;

    void Members(MemberList& m) { m("filters", filters); }

    // Returns cells in the order of possibleCells. If the filter asks for Health, returns only
    // those with the fewest hit points.
    std::vector<Cell*> FindCells(const std::vector<Cell*>& possibleCells,
                                 const IGoalsTracker& goals) const;
};
