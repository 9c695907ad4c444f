// The clusters of a board: connected pieces of one colour.
#pragma once
#include "ColourGrid.h"
#include "NeighborCache.h"

// Updated after each change of the board.
class ClusterTable {
public:
    struct Cluster {
        int number;  // counted from the lowest cells up, including groups that are too small
        RecycledList<Coord> coords;  // from the bottom row up; empty: the number isn't in use now
    };

    // Finds clusters of three pieces or more, even if they're falling. Ignores power pieces.
    void UpdateClusterInformation(const Cells& cells, const NeighborCache& neighborCache);

    // Clusters are cleared in this order. It's the order in which their numbers were first used on
    // this board.
    const RecycledList<Cluster>& ClustersPerGroup() const { return clustersPerGroup_.all; }

    // What the fast pass finds if both passes run, see FormationChecking::runBothSearches.
    const RecycledList<Cluster>& FastPassClusters() const { return fastPassClusters_.all; }

private:
    struct Clusters {
        RecycledList<Cluster> all;
        void Empty();
        RecycledList<Coord>& operator[](int number);
    };

    void RunFastPass(const Cells& cells, Clusters& found);
    void RunDirectPass(const Cells& cells, const NeighborCache& neighborCache);
    void ClearClusterInfo(const Cells& cells);

    Clusters clustersPerGroup_, fastPassClusters_;
    ColourGrid colours_;
    bool arePiecesNumbered_ = false;
};
