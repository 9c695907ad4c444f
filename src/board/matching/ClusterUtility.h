// Clusters: pieces of one colour that touch by their sides.
#pragma once
#include "NeighborCache.h"

// The clusters of a whole board, found anew after each change of it.
class ClusterTable {
public:
    struct Cluster {
        int number;                 // groups are numbered by their lowest cells, small ones too
        std::vector<Coord> coords;  // row by row from below; empty: no cluster has this number now
    };

    // Of three pieces or more. Power pieces take no part, falling ones do.
    void UpdateClusterInformation(const Cells& cells);

    // In the order in which the numbers were first needed on this board: clears go by it.
    const std::vector<Cluster>& ClustersPerGroup() const { return clustersPerGroup_; }

private:
    void Prepare(const Cells& cells);
    std::span<int> CollectGroup(int start);
    void ExtractResult(int number, std::span<int> group);

    std::vector<Cluster> clustersPerGroup_;
    std::vector<short> colours_;  // of each cell, with a border around the grid
    std::vector<int> group_;      // room for the places of a group in the colours
    int width_ = 0;               // of the grid and its border
};

namespace ClusterUtility {
// The pieces of one colour around a piece, itself first, busy or not. Around a power piece: all
// power pieces that touch.
std::vector<Piece*> FindCluster(Piece& origin, const NeighborCache& neighborCache);

// The same for all coloured pieces, whatever their colours.
std::vector<Piece*> FindColourableClusterAnyColour(Piece& origin,
                                                   const NeighborCache& neighborCache);
}  // namespace ClusterUtility
