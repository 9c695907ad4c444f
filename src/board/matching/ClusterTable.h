// The clusters of a board: matchable pieces of one colour that touch by their sides.
#pragma once
#include "ColourGrid.h"
#include "NeighborCache.h"

// Found anew after each change of the board.
class ClusterTable {
public:
    struct Cluster {
        int number;                  // groups are numbered by their lowest cells, small ones too
        RecycledList<Coord> coords;  // row by row from below; empty: no cluster has this number now
    };

    // Of three pieces or more. Power pieces take no part, falling ones do.
    void UpdateClusterInformation(const Cells& cells, const NeighborCache& neighborCache);

    // In the order in which the numbers were first needed on this board: clears go by it.
    const RecycledList<Cluster>& ClustersPerGroup() const { return clustersPerGroup_.all; }

    // What the fast pass finds while both are compared, see FormationChecking::jobsDebug.
    const RecycledList<Cluster>& ClustersPerGroupJobDebug() const {
        return clustersPerGroupJobDebug_.all;
    }

private:
    struct Clusters {
        RecycledList<Cluster> all;
        void Empty();
        RecycledList<Coord>& operator[](int number);
    };

    void RunFastPass(const Cells& cells, Clusters& found);
    void RunDirectPass(const Cells& cells, const NeighborCache& neighborCache);
    void ClearClusterInfo(const Cells& cells);

    Clusters clustersPerGroup_, clustersPerGroupJobDebug_;
    ColourGrid colours_;
    bool arePiecesNumbered_ = false;
};
