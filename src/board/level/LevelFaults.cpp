/*
 * Looks through a level that has been read for faults that parsing can't find. The checks are
 * independent, change nothing and report the first fault they meet or a plain yes or no, so
 * callers can pick the ones they need. Piece ids are gathered from the records and compared with
 * the definitions or the starting pieces. Rectangles are compared with the board, and portals are
 * followed from cell to cell.
 */
#include "LevelFaults.h"

#include "LevelBasicData.h"
#include "LevelData.h"
#include "LevelGoals.h"
#include "LevelRegions.h"
#include "ScrollingLevelFeatureData.h"
#include "SpawningConfiguration.h"
#include "Traits.h"
#include "UnlockableAreasData.h"
#include "board/definitions/PieceDefinition.h"

#include <algorithm>

namespace {
using Ids = std::vector<std::string>;

void AddPieces(const std::optional<std::vector<PieceData>>& pieces, Ids& ids) {
    if (!pieces) return;
    for (const PieceData& piece : *pieces) ids.push_back(piece.id);
}

void AddSpawners(const std::vector<Spawner>& spawners, Ids& ids) {
    for (const Spawner& spawner : spawners) ids.push_back(spawner.pieceId);
}

// Calls back for each spawning override on a cell. Other traits are passed over, and so are nulls,
// because dynamic_cast turns a null pointer into null.
template <class Call> void ForEachOverride(const LevelData& level, Call call) {
    if (!level.boardData.cells) return;
    for (const CellData& cell : *level.boardData.cells)
        for (const auto& trait : cell.traits)
            if (const auto* const overrides =
                    dynamic_cast<const CellTraitSpawningOverrides*>(trait.get()))
                call(*overrides);
}

// Ids may be empty or occur more than once. Their order decides which unknown piece is reported
// first: spawned ones, then those on the board, blocked ones, and those in goals.
Ids PiecesOf(const LevelData& level) {
    Ids ids = LevelFaults::FindSpawnablePieces(level);
    AddPieces(level.boardData.pieces, ids);
    ForEachOverride(level, [&ids](const CellTraitSpawningOverrides& overrides) {
        std::ranges::copy(overrides.blockPieceTypesFromSpawning, std::back_inserter(ids));
    });
    if (const auto* const goals = level.GetData<LevelGoals>())
        for (const LevelGoal& goal : goals->goals) ids.push_back(goal.pieceId);
    if (const auto* const closed = level.GetData<UnlockableAreasData>())
        for (const UnlockableAreaData& area : closed->areas) ids.push_back(area.unlockGoal.pieceId);
    return ids;
}
}  // namespace

// Covers both the spawners on single cells and those for the whole level, and also the pieces that
// are determined in advance.
std::vector<std::string> LevelFaults::FindSpawnablePieces(const LevelData& level) {
    Ids ids;
    ForEachOverride(level, [&ids](const CellTraitSpawningOverrides& overrides) {
        AddSpawners(overrides.additionalSpawners, ids);
    });
    if (const auto* const spawning = level.GetData<SpawningConfiguration>()) {
        AddSpawners(spawning->spawners, ids);
        AddPieces(spawning->preDeterminedPieces, ids);
    }
    return ids;
}

std::string LevelFaults::FindUnknownPiece(const LevelData& level,
                                          const PieceDefinitions& definitions) {
    // Empty ids name no piece, so they aren't looked up.
    for (const std::string& id : PiecesOf(level))
        if (!id.empty() && !definitions.Get(id)) return id;
    return {};
}

// ---------------------------------------------------------------- records that don't fit the board
namespace {
// For regions and areas.
template <class Part> std::string FindRectangleError(const Part& part, const BoardData& board) {
    // The edges of a part are inclusive. On a board 9 wide, last.x is 8, so a right edge of 8 fits
    // and 9 reaches beyond.
    const Coord last{board.width - 1, board.height - 1};
    if (part.left < 0 || part.bottom < 0 || part.right > last.x || part.top > last.y)
        return "reaches beyond the board";
    const auto isInside = [&](const CellData& cell) { return part.Contains(cell.pos); };
    // A rectangle within the board's size can still cover only gaps, as not every position needs a
    // cell.
    return board.cells && std::ranges::any_of(*board.cells, isInside) ? "" : "has no cells";
}

template <class Part> std::string FindRectangleError(std::string_view kind,
                                                     const std::vector<Part>& parts,
                                                     const BoardData& board) {
    // Counts from 1 for the message. If the second region is empty, this gives ": region 2 has no
    // cells", and FindProblem puts the level's name before it.
    for (int number = 0; const Part& part : parts) {
        ++number;
        if (const std::string fault = FindRectangleError(part, board); !fault.empty())
            return ": " + std::string(kind) + " " + std::to_string(number) + " " + fault;
    }
    return {};
}
}  // namespace

std::string LevelFaults::FindProblem(const LevelData& level) {
    const std::string name = "Level \"" + level.name + "\"";
    const auto* const basic = level.GetData<LevelBasicData>();
    // A level without basic data counts as one that doesn't scroll.
    const bool scrolls = basic && basic->type == LevelType::Scrolling;
    const auto* const closed = level.GetData<UnlockableAreasData>();
    if (scrolls && !level.GetData<ScrollingLevelFeatureData>())
        return name + " scrolls, but has no ScrollingLevelFeatureData";
    if (scrolls && closed && !closed->areas.empty())
        return name + " scrolls, so it can't have closed areas";
    std::string fault;
    if (const auto* const regions = level.GetData<LevelRegions>())
        fault = FindRectangleError("region", regions->regions, level.boardData);
    // Areas are only checked if the regions are fine, so that the first fault isn't overwritten.
    if (closed && fault.empty()) fault = FindRectangleError("area", closed->areas, level.boardData);
    return fault.empty() ? "" : name + fault;
}

// Spawners without a colour are left out of the comparison. Colours A, A and None leave two
// entries that both equal the first, so the result is true. A and B give one match out of two, so
// it's false. With no colours at all it's false too.
bool LevelFaults::HasSingleColour(const LevelData& level) {
    const auto* const spawning = level.GetData<SpawningConfiguration>();
    if (!spawning) return false;
    std::vector<MatchColors> colours;
    for (const Spawner& spawner : spawning->spawners)
        if (const auto* const state = spawner.GetState<ColorableState>())
            if (state->Colors() != MatchColors::None) colours.push_back(state->Colors());
    return !colours.empty() && std::ranges::count(colours, colours.front()) == std::ssize(colours);
}

std::string LevelFaults::FindGoalWithoutPieces(const LevelData& level) {
    Ids there;
    AddPieces(level.boardData.pieces, there);
    // Only pieces placed at the start count, even if spawners could add more. The goal's colours
    // aren't compared.
    const auto lacksPieces = [&there](const LevelGoal& goal) {
        return goal.isClearAllGoal && !std::ranges::count(there, goal.pieceId);
    };
    if (const auto* const goals = level.GetData<LevelGoals>())
        for (const LevelGoal& goal : goals->goals)
            if (lacksPieces(goal)) return goal.pieceId;
    if (const auto* const closed = level.GetData<UnlockableAreasData>())
        for (const UnlockableAreaData& area : closed->areas)
            if (lacksPieces(area.unlockGoal)) return area.unlockGoal.pieceId;
    return {};
}

// ---------------------------------------------------------------- paths through portals
namespace {
template <class T> const T* FindTrait(const CellData& cell) {
    for (const auto& trait : cell.traits)
        if (const auto* const found = dynamic_cast<const T*>(trait.get())) return found;
    return nullptr;
}

// Needs a destination with the same id, so two sources never lead to each other.
bool LeadsTo(const CellTraitPortal& from, const CellData& to) {
    const auto* const portal = FindTrait<CellTraitPortal>(to);
    return portal && portal->portalType == PortalType::Destination &&
           portal->portalId == from.portalId;
}

// True if a piece can fall from one cell into the other, straight down or through a portal. Ignores
// sideways slides, because they depend on which other pieces are there.
bool FallsInto(const CellData& from, const CellData& to) {
    const auto* const portal = FindTrait<CellTraitPortal>(from);
    // A source sends pieces to its destination only, never to the cell below. A destination is
    // left like an ordinary cell.
    if (portal && portal->portalType == PortalType::Source) return LeadsTo(*portal, to);
    return to.pos == from.pos + Coord::Down && !FindTrait<CellTraitBlockDownwardsGravity>(from);
}

// Searches outwards from the start, adding each cell once, so it ends even if the path runs into a
// loop that leaves out the start. Take a column of four with the destination on top and its source
// at the bottom: from the source the search reaches the top, the second and the third cell, then
// the source again, so it returns true.
bool FallsBack(const CellData& start, const std::vector<CellData>& cells) {
    std::vector<const CellData*> reached{&start};
    // Uses an index because push_back can move the list's contents, which would break iterators.
    for (std::size_t i = 0; i < reached.size(); ++i)
        for (const CellData& next : cells) {
            if (!FallsInto(*reached[i], next)) continue;
            if (&next == &start) return true;
            if (!std::ranges::count(reached, &next)) reached.push_back(&next);
        }
    return false;
}
}  // namespace

bool LevelFaults::HasPortalLoop(const LevelData& level) {
    const auto& cells = level.boardData.cells;
    return cells && std::ranges::any_of(*cells, [&](const CellData& cell) {
               // Starting from portals is enough, because falling straight down never leads back
               // up without one.
               return FindTrait<CellTraitPortal>(cell) && FallsBack(cell, *cells);
           });
}
