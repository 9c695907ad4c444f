// The pieces that hang together with one of them, where they are or where a swap puts them.
#pragma once
#include "NeighborCache.h"

namespace ClusterUtility {
// The pieces of one colour around a piece, itself first, busy or not. Around a power piece: all
// power pieces that touch.
RecycledList<Piece*> FindCluster(Piece& origin, const NeighborCache& neighborCache);

// The same for all coloured pieces, whatever their colours.
RecycledList<Piece*> FindColourableClusterAnyColour(Piece& origin,
                                                    const NeighborCache& neighborCache);
}  // namespace ClusterUtility
