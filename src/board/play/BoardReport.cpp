/*
 * Turns the state of a board into text for the console commands, from a one-line status to the
 * targets of seekers. The functions read the board's systems, or, for ready matches, build a
 * temporary table of clusters, and they share small helpers so that cells, colours and pieces look
 * alike across reports. ReportEvents differs: it subscribes to the board and returns the
 * connections, which the caller must keep for as long as it wants to hear of events.
 */
#include "BoardReport.h"

#include "MovesFile.h"
#include "board/attacks/IAttackSystem.h"
#include "board/elements/ILevelRegionSystem.h"
#include "board/game/GameBoard.h"
#include "board/game/PictureSymbols.h"
#include "board/game/StateHash.h"
#include "board/game/Systems.h"
#include "board/goals/IGoalsTracker.h"
#include "board/gravity/Gravity.h"
#include "board/gravity/IGravitySystem.h"
#include "board/hints/IHintSystem.h"
#include "board/level/SpawningConfiguration.h"
#include "board/matching/ClusterTable.h"
#include "board/matching/FormationChecking.h"
#include "board/matching/IMatchingSystem.h"
#include "board/matching/PlayMove.h"
#include "board/model/ColorableState.h"
#include "board/physics/PhysicsSystem.h"
#include "board/puzzles/PhysicsPuzzleSystem.h"
#include "board/regions/UnlockableAreasSystem.h"
#include "board/spawning/BaseSpawnerSystem.h"
#include "board/systems/IBoardStability.h"
#include "board/targets/SeekersTargetEvaluationSystem.h"
#include "foundation/text/format.h"

#include <algorithm>

namespace {
std::string TextOf(Coord at) { return Format("{0} {1}", at.x, at.y); }

// Joins the cells as "3 4, 3 5"; the separator is left out while the text is still empty.
std::string TextOf(std::span<const Coord> cells) {
    std::string text;
    for (const Coord at : cells) text += (text.empty() ? "" : ", ") + TextOf(at);
    return text;
}

// ":R", or empty.
std::string ColourLetter(MatchColors colour) {
    for (const auto& [known, letter] : PictureSymbols::colours)
        if (known == colour) return std::string(":") + letter;
    // A colour that the table doesn't hold gets no letter, and no colon either.
    return "";
}

// "n:R at 3 4"
std::string TextOf(const Piece& piece) {
    const std::string text =
        piece.Definition().id + ColourLetter(ColorableState::TryGetColour(&piece));
    // A piece may be in no cell; then only its id and colour are given.
    return piece.Cell() ? text + " at " + TextOf(piece.Cell()->coord) : text;
}

// A piece counts as falling while it holds a GravityBusyState; the comparison adds 1 or 0.
int CountFalling(const Pieces& pieces) {
    int falling = 0;
    for (const Piece& piece : pieces.IteratePieces(CellsFilter::AllCells))
        falling += piece.Busyness().Get<GravityBusyState>() != nullptr;
    return falling;
}
}  // namespace

std::string BoardReport::Status(GameBoard& board) {
    return Format("tick {0}, seed {1}, {2} moves, {3}, {4} falling, {5}", board.FrameCount(),
                  board.Seed(), board.MovesTracker().CurrentMoves(),
                  board.Stability()->IsBoardStable() ? "stable" : "unstable",
                  CountFalling(board.Pieces()), StateHash(board));
}

std::string BoardReport::Goals(GameBoard& board) {
    std::string text;
    for (const auto& goal : board.GetSystem<IGoalsTracker>()->CollectGoals()) {
        // The first goal brings the heading, so a board without goals gives an empty text, which
        // PrintBoard leaves out. Two goals could read "goals: n:R 5, b 0 done".
        text += (text.empty() ? "goals: " : ", ") + goal->PieceId() + ColourLetter(goal->Colors());
        text += Format(" {0}{1}", goal->GoalAmountLeft(), goal->IsGoalComplete() ? " done" : "");
    }
    return text;
}

std::string BoardReport::Region(GameBoard& board) {
    const auto* const regions = board.GetSystem<ILevelRegionSystem>();
    if (!regions || regions->NumRegions() == 0) return "";
    // The index starts at 0, so index 0 of 3 regions reads "region 1 of 3".
    return Format("region {0} of {1}", regions->CurrentRegionIndex() + 1, regions->NumRegions());
}

// "area 0 4 3 6 locked 2"
std::string BoardReport::Areas(GameBoard& board) {
    std::string text;
    // An area whose goal is complete but which is still listed here reads "opening".
    for (const UnlockableArea* const area :
         board.GetSystem<UnlockableAreasSystem>()->IterateAreas())
        text += Format("{0}area {1} {2} {3} {4} {5} {6}", text.empty() ? "" : "\n", area->Left(),
                       area->Bottom(), area->Right(), area->Top(),
                       area->GoalComplete() ? "opening" : "locked", area->Goal().GoalAmountLeft());
    return text;
}

// Counts the drops in each cell. WaterCells::WaterCount isn't exact: it may include drops that
// aren't there.
static std::string DropsPerCell(const PhysicsSystem& physics) {
    const Cells& cells = physics.GameBoard().Cells();
    PerCell<int> counts(cells);
    for (const auto& drop : physics.WaterSimulation()->Drops())
        counts.Set(drop->currentCell, counts.Get(drop->currentCell) + 1);
    std::string text;
    // Rows are numbered from the bottom, so the loop runs from Rows() - 1 down to 0 and prints the
    // top row first. Each row begins with a line break, which lets Water append the text to its
    // own first line.
    for (int y = cells.Rows(); y-- > 0;)
        for (int x = 0; x < cells.Columns(); ++x)
            text += (x == 0 ? "\n" : " ") + std::to_string(counts.Get({x, y}));
    return text;
}

std::string BoardReport::Water(GameBoard& board) {
    const auto& physics = *board.GetSystem<PhysicsSystem>();
    const auto water = physics.CalculateWaterStats();
    std::string text =
        Format("water {0} {1} {2}", water.current, water.maxPossible, water.collected);
    // Returns here while physics is inactive, since the code below dereferences the water
    // simulation, which may be missing.
    if (!physics.IsActive()) return text;
    text += DropsPerCell(physics);
    for (const PhysicsWaterPipe& pipe : physics.WaterSimulation()->Pipes().All())
        text += Format("\npipe {0} {1}", TextOf(pipe.Pos()), pipe.StoredWater());
    for (const auto& [at, state] : board.GetSystem<PhysicsPuzzleSystem>()->States())
        text += Format("\npuzzle {0} {1}", TextOf(at), state);
    return text;
}

// "weight n:R 1 1.5"
std::string BoardReport::Weights(GameBoard& board) {
    const auto& spawning = *board.GetSystem<BaseSpawnerSystem>();
    std::string text;
    for (const Spawner& spawner : spawning.SpawningConfiguration().spawners) {
        const auto* const colour = spawner.GetState<ColorableState>();
        text += Format("{0}weight {1}{2} {3} {4}", text.empty() ? "" : "\n", spawner.pieceId,
                       colour ? ColourLetter(colour->Colors()) : "", spawner.weight,
                       spawning.AdjustedSpawnWeight(spawner));
    }
    return text.empty() ? "no spawners" : text;
}

std::string BoardReport::Hints(GameBoard& board) {
    // The board may have no hint system, which reads the same as having found no hint.
    const auto* const hints = board.GetSystem<IHintSystem>();
    std::string text;
    if (hints)
        for (const Hint& hint : hints->FoundHints())
            text += (text.empty() ? "" : ", ") + ToText({hint.Location(), hint.moveToTarget});
    return text.empty() ? "no hints" : "hints: " + text;
}

// ---------------------------------------------------------------- matches
static std::string ReadyMatches(GameBoard& board) {
    const MergeFormations& formations = FormationSettings::Get(board).formations;
    // Neighbours and clusters are worked out afresh from the cells, in local variables, so the
    // answer fits the board as it is now.
    const NeighborCache neighbors(board, CellsFilter::OnlyEnabledCells);
    ClusterTable table;
    table.UpdateClusterInformation(board.Cells(), neighbors);
    std::string text;
    for (const auto& cluster : table.ClustersPerGroup()) {
        RecycledList<Coord> selected;
        const auto* const formation =
            FormationChecking::FindBestFormationInCluster(cluster.coords, formations, selected);
        // A cluster counts as a match only if a formation fits it.
        if (!formation) continue;
        text += Format(
            "{0}: {1}{2}\n", formation->description, TextOf(selected),
            formation->rewardedPieceId.empty() ? "" : " becomes " + formation->rewardedPieceId);
    }
    return text;
}

std::string BoardReport::Matches(GameBoard& board) {
    std::string text = ReadyMatches(board);
    // Looks only right and up from each cell, so that no pair is listed twice: the pair 3 4 and 4
    // 4 is tested from 3 4, and not again from 4 4.
    for (const Cell& cell : board.Cells().Iterate(CellsFilter::OnlyEnabledCells))
        for (const Coord side : {Coord::Right, Coord::Up}) {
            const SwapInputInfo move{cell.coord, cell.coord + side, true};
            if (ClassifyMove(board.Cells(), move) == SwapType::Normal &&
                board.Input().WillSwapMakeMatch(move))
                text += "swap " + ToText(move) + "\n";
        }
    if (text.empty()) return "no matches";
    // Drops the last line break. The text can't be empty here, which pop_back requires.
    text.pop_back();
    return text;
}

// ---------------------------------------------------------------- targets of seekers
// Row by row from the top. Closed cells stay blank.
static std::string ValuesPerCell(const Cells& cells, std::span<const TargetValue> values) {
    constexpr std::size_t width = 5;
    std::string text;
    for (int y = cells.Rows(); y-- > 0; text += "\n")
        for (int x = 0; x < cells.Columns(); ++x) {
            // A cell without a value isn't found and is printed as five spaces, so the columns
            // stay aligned.
            const auto found = std::ranges::find(
                values, Coord{x, y}, [](const TargetValue& value) { return value.target->coord; });
            const auto value = found != values.end() ? std::to_string(found->value) : "";
            // Pads to five characters: 120 gets two spaces in front. A longer number still gets
            // one space, so it can't run into its neighbour, though the rest of its row shifts.
            text += std::string(width - std::min(value.size(), width - 1), ' ') + value;
        }
    return text;
}

std::string BoardReport::Targets(GameBoard& board, const std::string& payloadId) {
    constexpr std::size_t mostCandidates = 5;
    auto& targets = *board.GetSystem<SeekersTargetEvaluationSystem>();
    std::optional<Piece> carried;  // never added to the board
    // The id must be known, as its definition is dereferenced; Board.Targets makes sure of that.
    if (!payloadId.empty())
        carried.emplace(*board.Pieces().Definitions().Get(payloadId), board, -1);
    const Piece* const payload = carried ? &*carried : nullptr;
    TargetValues found = targets.GetTargetValues(payload);
    auto& values = found.cells;
    // Puts the highest value first for the list of candidates below; cells of equal value stay in
    // the order in which they were found.
    std::ranges::stable_sort(values, std::greater(), &TargetValue::value);
    std::string text = ValuesPerCell(board.Cells(), values);
    // A span can't give more elements than it has, hence the minimum: with 3 cells all 3 are
    // listed, with 20 the best 5.
    for (const TargetValue& value :
         std::span(values).first(std::min(values.size(), mostCandidates)))
        for (const TargetInfo& info : value.pieces)
            text += Format("\n{0}: {1}", TextOf(*info.piece), info.value) +
                    (info.value ? " = " + targets.Explain(*info.piece, payload) : "");
    // Covers all pieces that the tracker holds, also those that aren't among the best candidates.
    for (const auto& [piece, seekers] : targets.TargetedPiecesTracker().Get())
        text += Format("\n{0} is aimed at by {1}", TextOf(*piece), seekers);
    return text;
}

std::string BoardReport::Systems() {
    std::string text;
    int number = 0;
    for (const SystemRow& row : SystemRows()) {
        ++number;
        text += Format("{0}{1} {2}", number > 1 ? "\n" : "", number, row.name);
    }
    return text;
}

// ---------------------------------------------------------------- events
std::vector<Connection> BoardReport::ReportEvents(GameBoard& board,
                                                  std::function<void(const std::string&)> tell) {
    std::vector<Connection> kept;
    // Holds the board by reference, so the connections must be dropped before the board goes;
    // BoardCommands::DropGame sees to that. A line reads "120: lands n:R at 3 4".
    const auto line = [&board, tell = std::move(tell)](std::string_view deed,
                                                       const std::string& what) {
        tell(Format("{0}: {1} {2}", board.FrameCount(), deed, what));
    };
    const auto follow = [&](Event<Piece&>& event, std::string_view deed) {
        // The inner handler copies line and deed, because both locals are gone when the events
        // arrive. The deed is only a view, which works because each call below passes a string
        // literal.
        kept.push_back(event.Connect([=](const Piece& piece) { line(deed, TextOf(piece)); }));
    };
    follow(board.Pieces().PieceAdded, "appears");
    follow(board.Pieces().PieceCollectedForGoal, "counts");
    follow(board.Pieces().PieceRemoved, "leaves");
    // A board without this system just doesn't report its events; the same goes for matching
    // below.
    if (auto* const gravity = board.GetSystem<IGravitySystem>())
        follow(gravity->PieceLanded, "lands");
    kept.push_back(board.Attacking().PieceHit.Connect(
        [=](const HitInfo& hit) { line("is hit", TextOf(*hit.piece)); }));
    kept.push_back(board.Input().MadeMove.Connect(
        [=](const SwapInputInfo& move) { line("move", ToText(move)); }));
    if (auto* const matching = board.GetSystem<IMatchingSystem>()) {
        kept.push_back(matching->WillClearCluster.Connect(
            [=](const auto& cells) { line("clears", TextOf(cells)); }));
        kept.push_back(matching->MergingIntoPowerPiece.Connect(
            [=](const auto& cells) { line("merges", TextOf(cells)); }));
    }
    return kept;
}
