// The clusters of a board: matchable pieces of one colour that touch by their sides.
#pragma once
#include "NeighborCache.h"

// Found anew after each change of the board.
class ClusterTable {
public:
    struct Cluster {
        int number;                 // groups are numbered by their lowest cells, small ones too
        std::vector<Coord> coords;  // row by row from below; empty: no cluster has this number now
    };

    // Of three pieces or more. Power pieces take no part, falling ones do.
    void UpdateClusterInformation(const Cells& cells, const NeighborCache& neighborCache);

    // In the order in which the numbers were first needed on this board: clears go by it.
    const std::vector<Cluster>& ClustersPerGroup() const { return clustersPerGroup_.all; }

    // What the fast pass finds while both are compared, see FormationChecking::jobsDebug.
    const std::vector<Cluster>& ClustersPerGroupJobDebug() const {
        return clustersPerGroupJobDebug_.all;
    }

private:
    struct Clusters {
        std::vector<Cluster> all;
        void Empty();
        std::vector<Coord>& operator[](int number);
    };

    void RunFastPass(const Cells& cells, Clusters& found);
    void Prepare(const Cells& cells);
    std::span<int> CollectGroup(int start);
    Coord CoordAt(int place) const { return {place % width_ - 1, place / width_ - 1}; }

    void RunDirectPass(const Cells& cells, const NeighborCache& neighborCache);
    void ClearClusterInfo(const Cells& cells);

    Clusters clustersPerGroup_, clustersPerGroupJobDebug_;
    std::vector<short> colours_;  // of each cell, with a border around the grid
    std::vector<int> group_;      // room for the places of a group in the colours
    int width_ = 0;               // of the grid and its border
    bool arePiecesNumbered_ = false;
};
