// Finds pieces that are connected to each other.
#pragma once
#include "NeighborCache.h"

namespace ClusterUtility {
// The connected pieces of the same colour, busy or not, beginning with the given one. For a power
// piece: the connected power pieces. Leaves out pieces without a Colorable, such as bombs and
// rockets.
RecycledList<Piece*> FindCluster(Piece& origin, const NeighborCache& neighborCache);

// The same, but with pieces of any colour, even if they can't match.
RecycledList<Piece*> FindColourableClusterAnyColour(Piece& origin,
                                                    const NeighborCache& neighborCache);
}  // namespace ClusterUtility
