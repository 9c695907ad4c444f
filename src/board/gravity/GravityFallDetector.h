// Finds pieces that are free to fall, and drops them.
#pragma once
#include "Gravity.h"
#include "board/model/PieceTrackingList.h"

class GravityBlockerTracker;
class GravityDestinationSearcher;
class GravityFallLogic;
struct IGravityCellsFilter;

class GravityFallDetector {
public:
    GravityFallDetector(Pieces& pieces, const std::vector<Cell*>& sortedCells,
                        GravityDestinationSearcher& destinationSearcher,
                        GravityFallLogic& fallLogic, const GravityBlockerTracker& blockers,
                        const IGravityCellsFilter& gravityCellsFilter, bool diagonalEnabled);
    virtual ~GravityFallDetector() = default;

    void DetectFalls();  // by priority, because the first piece to fall gets the cell
    // True if a piece will fall as soon as the cell below it is no longer blocked.
    bool IsAnyWaiting() const { return isAnyWaiting_; }
    virtual void DetectFalls(GravityPriority priority);

    bool PieceCanFall(const Piece& piece) const;  // doesn't check whether there's room below

protected:
    static bool HasPriority(const Piece& piece, GravityPriority priority);

private:
    bool ShouldFall(const Piece& piece, const Cell& cell) const;
    void DetectFall(Piece& piece);
    const GravityBusyState* FindFallBelow(const Piece& piece) const;

    const Cells& cells_;
    const PieceTrackingList lowPriorityPieces_;  // most boards have none
    const std::vector<Cell*>& sortedCells_;      // rebuilt when cells open or close
    GravityDestinationSearcher& destinationSearcher_;
    GravityFallLogic& fallLogic_;
    const GravityBlockerTracker& blockers_;
    const IGravityCellsFilter& gravityCellsFilter_;
    const bool diagonalEnabled_;
    bool isAnyWaiting_ = false;
};
