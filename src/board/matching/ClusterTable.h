// The clusters of a board: connected pieces of one colour.
#pragma once
#include "ColourGrid.h"
#include "NeighborCache.h"

// The matching system updates it before each search for matches.
class ClusterTable {
public:
    struct Cluster {
        int number;                  // increases from the bottom row up, with gaps
        RecycledList<Coord> coords;  // empty if the number isn't in use now
    };

    // Finds clusters, even if their pieces are falling. Ignores power pieces. The fast pass leaves
    // out clusters of fewer than three pieces.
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
