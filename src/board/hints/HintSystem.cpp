/*
 * Searches the board for moves, normally a few swaps per tick. A search lists the allowed swaps,
 * tests them in random order, sorts what it has found and then publishes it in one go. Tick leads
 * it through None, Running and Done; Reset drops the results, and the next enabled tick starts
 * over.
 */
#include "HintSystem.h"

#include "board/attacks/Power.h"
#include "board/goals/IGoalsTracker.h"
#include "board/level/LevelBasicData.h"
#include "board/matching/BoardInput.h"
#include "board/matching/PlayMove.h"
#include "board/model/Pieces.h"
#include "board/model/ShuffleUtility.h"
#include "board/model/StableSort.h"
#include "board/systems/IBoardStability.h"
#include "board/systems/IGameBoard.h"
#include "foundation/collections/contains.h"

#include <algorithm>
#include <climits>

namespace {
constexpr int swapsPerTick = 11;
// The fewest cells that make a power piece in FormationSettings::CreateDefaultFormations. If there
// are such moves, players get no hints for smaller ones.
constexpr std::size_t minPowerFormationSize = 4;
}  // namespace

HintSystem::HintSystem(IGameBoard& gameBoard)
    : gameBoard_(gameBoard),
      input_(gameBoard.Input()),
      formationSettings_(FormationSettings::Get(gameBoard)),
      stability_(*gameBoard.Stability()),
      goalsTracker_(*gameBoard.GetSystem<IGoalsTracker>()),
      random_(gameBoard.CreateRandom()) {}

HintSystem::~HintSystem() = default;

void HintSystem::Start() {
    enabledCellsChanged_ = gameBoard_.Cells().EnabledCellsChanged.Connect([this] { Reset(); });
    BeginSearch();
    // The first search runs to its end here, so its result is there before the first tick.
    ContinueSearch(INT_MAX);
}

// Bonus levels continue after everything has been collected.
bool HintSystem::IsEnabled() const {
    return stability_.IsBoardStable() && input_.IsBoardInteractable() && enabled_ &&
           (gameBoard_.LevelType() == LevelType::Bonus || !goalsTracker_.CompletedAllGoals());
}

// Hints hold plain pointers to pieces, so they are dropped once a tick finds the board unstable.
// BeginSearch clears the other search data.
void HintSystem::Reset() {
    search_ = Search::None;
    foundHints_.clear();
}

// Returns no hints if the cells that the player may touch have changed since the search.
const RecycledList<Hint>& HintSystem::FoundHints() const {
    static const RecycledList<Hint> none;
    return allowedCells_ == input_.InputWhiteList() ? foundHints_ : none;
}

void HintSystem::Tick() {
    if (!IsEnabled()) return Reset();
    if (allowedCells_ != input_.InputWhiteList()) Reset();
    // Done lasts until the next Reset, so a finished search isn't repeated and its failure is
    // reported once.
    if (search_ == Search::Done) return;
    if (search_ == Search::None) BeginSearch();
    ContinueSearch(swapsPerTick);
    if (search_ == Search::Done && foundHints_.empty()) FailedToCreateHint.Raise();
}

// ---------------------------------------------------------------- the search
void HintSystem::BeginSearch() {
    search_ = Search::Running;
    newHints_.clear();
    allowedCells_ = input_.InputWhiteList();
    bestValue_ = nextSwap_ = 0;
    colours_.Read(gameBoard_.Cells());  // they don't change while the board is stable
    ListSwaps();
    ShuffleUtility::Shuffle(swaps_, *random_);
}

// Lists each pair of neighbours in both directions, as the hint's target is the piece at from. A
// full 9 by 9 board has 144 pairs and so 288 swaps, which take up to 27 ticks at 11 a tick.
void HintSystem::ListSwaps() {
    const Cells& cells = gameBoard_.Cells();
    const auto isAllowed = [this](Coord at) {
        return allowedCells_.empty() || Contains(allowedCells_, at);
    };
    swaps_.clear();
    for (const Cell& cell : cells.Iterate(CellsFilter::OnlyEnabledCells)) {
        if (!isAllowed(cell.coord)) continue;
        for (const Coord side : {Coord::Up, Coord::Down, Coord::Left, Coord::Right}) {
            const Coord to = cell.coord + side;
            if (cells.HasCell(to, CellsFilter::OnlyEnabledCells) && isAllowed(to))
                swaps_.push_back({cell.coord, to, true});
        }
    }
}

void HintSystem::ContinueSearch(int budget) {
    while (budget > 0 && nextSwap_ < swaps_.size()) budget -= AddFormationHint(swaps_[nextSwap_++]);
    if (nextSwap_ == swaps_.size()) FinishSearch();
}

// Returns false if the swap doesn't count towards the budget.
bool HintSystem::AddFormationHint(const SwapInputInfo& swap) {
    RecycledList<Coord> formation;
    const std::size_t value = FormationChecking::FindFormationValueOfSwap(
        swap.from, swap.to, gameBoard_.Cells(), formationSettings_.formations, colours_, formation);
    bestValue_ = std::max(bestValue_, value);
    if (value == 0) return true;
    // Once a value of 4 or more is known, smaller ones are neither stored nor charged to the
    // budget. With 3, 5, 3 and 4 in this order, the second 3 is skipped here, and
    // KeepBestFormations removes the first one later.
    if (bestValue_ >= minPowerFormationSize && value < minPowerFormationSize) return false;
    newHints_.push_back(
        {gameBoard_.Cells().GetAll(swap.from)->GetPiece(), swap.to, std::move(formation)});
    return true;
}

// The order matters: power swaps are appended after sorting, so they come behind all formations,
// and a single power piece is offered only if there is nothing else. The swap at the end leaves
// the old hints in newHints_, which BeginSearch clears.
void HintSystem::FinishSearch() {
    KeepBestFormations();
    AddPowerSwapHints();
    if (newHints_.empty()) AddPowerPieceHint();
    foundHints_.swap(newHints_);
    search_ = Search::Done;
}

void HintSystem::KeepBestFormations() {
    const auto size = [](const Hint& hint) { return hint.formation.size(); };
    if (bestValue_ >= minPowerFormationSize)
        std::erase_if(newHints_,
                      [&](const Hint& hint) { return size(hint) < minPowerFormationSize; });
    StableSort(newHints_, [&](const Hint& a, const Hint& b) { return size(a) > size(b); });
}

void HintSystem::AddPowerSwapHints() {
    const Cells& cells = gameBoard_.Cells();
    for (const SwapInputInfo& swap : swaps_)
        if (ClassifyMove(cells, swap) == SwapType::Combo)
            newHints_.push_back(
                {cells.GetAll(swap.from)->GetPiece(), swap.to, {swap.from, swap.to}});
}

void HintSystem::AddPowerPieceHint() {
    for (Piece& piece : gameBoard_.Pieces().IteratePieces(CellsFilter::OnlyEnabledCells)) {
        if (!piece.Has<Power>() || !FormationChecking::IsSwappable(&piece)) continue;
        const Coord at = piece.Cell()->coord;
        if (!input_.CanTap(at)) continue;
        newHints_.push_back({&piece, at, {}});
        return;
    }
}
