// Which formations there are in a cluster, and which a swap would make.
#pragma once
#include "FormationSettings.h"

class Cell;
class Cells;
class ColourGrid;
class NeighborCache;
class Piece;

enum class SwapType { Invalid, Normal, Combo };

namespace FormationChecking {
// For developers who doubt the fast searches: the direct ones take their place, or run beside them.
inline bool useJobs = true, jobsDebug = false;

// The formation that a cluster becomes, or none. It takes all its places in the cluster, and those
// of the secondary formations; the origin of its first place is selected first.
const MergeFormation* FindBestFormationInCluster(std::span<const Coord> cluster,
                                                 const MergeFormations& formations,
                                                 RecycledList<Coord>& selectedCoords);

bool ClusterContainsFormation(std::span<const Coord> cluster, const MergeFormations& formations);

// The cells of the first formation that fits, without its origin; it has no more of them than the
// largest size. Empty when there is none.
std::vector<Coord> TryFindAnyFormationInCluster(std::span<const Coord> cluster,
                                                const MergeFormations& formations,
                                                std::size_t maxSize);

bool IsPiecePartOfFormation(Piece& piece, const MergeFormations& formations,
                            const NeighborCache& neighborCache);

bool IsSwappable(const Piece* piece);
SwapType DetectSwapType(const Cell* a, const Cell* b);
void SwapPieces(Cell& a, Cell& b);  // the main ones; either may be missing

// Tries the swap out: the pieces really move, and back again.
bool WillSwapMakeMatch(Coord a, Coord b, const Cells& cells, const MergeFormations& formations,
                       const NeighborCache& neighborCache);

// How many cells the formation of the piece that moves from a to b would take. Nothing moves, so it
// can be asked again and again.
std::size_t FindFormationValueOfSwap(Coord a, Coord b, const Cells& cells,
                                     const MergeFormations& formations, ColourGrid& colours,
                                     RecycledList<Coord>& selectedCoords);
}  // namespace FormationChecking
