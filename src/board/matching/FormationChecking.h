// Finds the formations in a cluster, and those that a swap would make.
#pragma once
#include "FormationSettings.h"

class Cell;
class Cells;
class ColourGrid;
class NeighborCache;
class Piece;

enum class SwapType { Invalid, Normal, Combo };

namespace FormationChecking {
// Smaller clusters aren't searched, so no formation may have fewer cells.
inline constexpr std::size_t minFormationSize = 3;

// For debugging the fast searches. Without useFastSearch, the direct ones replace them; with
// runBothSearches, ClusterTable runs both.
inline bool useFastSearch = true, runBothSearches = false;

// The formation that decides what the cluster becomes, or null. Fills selectedCoords with the cells
// that it covers in the first rotation that fits, and with those that secondary formations cover.
// The origin of the first fit comes first.
const MergeFormation* FindBestFormationInCluster(std::span<const Coord> cluster,
                                                 const MergeFormations& formations,
                                                 RecycledList<Coord>& selectedCoords);

bool ClusterContainsFormation(std::span<const Coord> cluster, const MergeFormations& formations);

// Finds the first formation that fits and lists at most maxSize coords. Returns those coords, moved
// to where it fits. Empty if none fits.
std::vector<Coord> TryFindAnyFormationInCluster(std::span<const Coord> cluster,
                                                const MergeFormations& formations,
                                                std::size_t maxSize);

bool IsPiecePartOfFormation(Piece& piece, const MergeFormations& formations,
                            const NeighborCache& neighborCache);

bool IsSwappable(const Piece* piece);
SwapType DetectSwapType(const Cell* a, const Cell* b);
void SwapPieces(Cell& a, Cell& b);  // the main ones; either may be missing

// Swaps the pieces to find out, and then swaps them back.
bool WillSwapMakeMatch(Coord a, Coord b, const Cells& cells, const MergeFormations& formations,
                       const NeighborCache& neighborCache);

// How many cells the piece that moves from a to b would match. Moves no pieces, so it can be called
// often.
std::size_t FindFormationValueOfSwap(Coord a, Coord b, const Cells& cells,
                                     const MergeFormations& formations, ColourGrid& colours,
                                     RecycledList<Coord>& selectedCoords);
}  // namespace FormationChecking
