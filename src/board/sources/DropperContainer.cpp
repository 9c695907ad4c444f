/*
 * Runs the breaking of a container: its death sequence picks target cells, waits if there are too
 * few, announces the targets and has their pieces replaced after a delay. The system picks targets
 * at random from the highest row that DropperContainerSpawningCells offers, and marks the piece in
 * each target as busy. Candidates must lie in a column with a spawner, and the list of cells in
 * these columns is kept until cells open or close.
 */
#include "DropperContainer.h"

#include "board/attacks/DelayedDeath.h"
#include "board/goals/IGoalsTracker.h"
#include "board/gravity/IGravitySystem.h"
#include "board/level/SpawningConfiguration.h"
#include "board/model/Pieces.h"
#include "board/regions/ScrollingSpawnBusyState.h"
#include "board/spawning/IPiecesReplacer.h"
#include "board/spawning/ISpawnerSystem.h"
#include "board/systems/BoardTime.h"
#include "board/systems/IGameBoard.h"
#include "foundation/collections/contains.h"
#include "foundation/random/random.h"

#include <algorithm>

static constexpr std::string_view DROPPER_CONTAINER_ID = "dc";

void DropperContainer::Members(MemberList& m) {
    m("cellsFinderFilters", cellsFinderFilters.filters);
    m("pieceToSpawn", pieceToSpawn);
    m("spawnAmount", spawnAmount);
    m("delayBeforeRemovingPiece", delayBeforeRemovingPiece);
    m("delayBeforeSpawningDrops", delayBeforeSpawningDrops);
}

std::string DropperContainer::FindMissingRequirement(const PieceDefinition&,
                                                     const PieceDefinitions& all) const {
    if (all.Get(pieceToSpawn)) return {};
    return "the piece \"" + pieceToSpawn + "\" for its DropperContainer";
}

// ---------------------------------------------------------------- breaking
// This runs in the board's own routines, so a scrolling board doesn't move the targets.
static Routine BreakOpen(const DropperContainer* container, Piece* piece) {
    constexpr float DELAY_TO_RETRY = 0.1f, longestQuietWait = 1;  // seconds
    // Stays set until the end of the routine, so the container counts as busy through all the
    // waits.
    piece->Busyness().Set<DelayedDeath::BusyState>();
    auto& system = *piece->GameBoard().GetSystem<DropperContainerSystem>();
    std::vector<Cell*> cells = system.GetAndLockCellsToReplace(container->spawnAmount);
    // Tries again every 0.1 seconds until there are enough cells. Each check that finds the board
    // at work sets quiet back to 0, so it takes about ten idle checks in a row to give up, and
    // then fewer drops than spawnAmount are accepted.
    for (float quiet = 0; int(cells.size()) < container->spawnAmount && quiet < longestQuietWait;) {
        // Without this, the container's own marks would make IsRestOfBoardIdle false, and it would
        // hold cells while it waits.
        system.UnlockCells(cells);
        co_yield BoardTime::Wait(DELAY_TO_RETRY);
        quiet = system.IsRestOfBoardIdle() ? quiet + DELAY_TO_RETRY : 0;
        cells = system.GetAndLockCellsToReplace(container->spawnAmount);
    }
    co_yield NextStep;
    system.OnSpawnDropsFlowStart.Raise(cells, *piece);
    co_yield BoardTime::Wait(container->delayBeforeRemovingPiece);
    // This only starts the replacements. The container is released right after it and doesn't wait
    // for its drops to land.
    system.ReplacePieces(container->delayBeforeSpawningDrops, cells);
    piece->Busyness().Clear<DelayedDeath::BusyState>();
}

void DropperContainer::PieceInitialized(Piece& piece) const {
    piece.InstallDeathSequence([this](Piece& dying) { return BreakOpen(this, &dying); });
}

// ---------------------------------------------------------------- where drops may land
DropperContainerSpawningCells::DropperContainerSpawningCells(
    ISpawnerSystem& spawnerSystem, IGoalsTracker& goalsTracker, Cells& cells,
    const CellsFinderFilters& cellsFinderFilters, std::string dropperContainerID)
    : spawnerSystem_(spawnerSystem),
      goalsTracker_(goalsTracker),
      cells_(cells),
      cellsFinderFilters_(cellsFinderFilters),
      dropperContainerID_(std::move(dropperContainerID)) {}

bool DropperContainerSpawningCells::IsDropperContainerActiveGoal() const {
    return goalsTracker_.FindGoalData(dropperContainerID_, MatchColors::None);
}

std::vector<const Cell*> DropperContainerSpawningCells::SpawnerCells() const {
    const auto& points = spawnerSystem_.SpawnPoints().IterateSpawnPoints();
    std::vector<const Cell*> found(points.begin(), points.end());
    // The spawners in disabledDropperSpawner are left out only while the container is a goal;
    // otherwise all spawn points count.
    if (!IsDropperContainerActiveGoal()) return found;
    const auto& disabled = spawnerSystem_.SpawningConfiguration().disabledDropperSpawner;
    std::erase_if(found, [&](const Cell* cell) { return Contains(disabled, cell->coord); });
    return found;
}

const std::vector<Cell*>& DropperContainerSpawningCells::CellsWithActiveSpawnersColumns() {
    if (std::exchange(isUpToDate_, true)) return cellsWithActiveSpawnersColumns_;
    cellsWithActiveSpawnersColumns_.clear();
    const auto spawners = SpawnerCells();
    for (Cell& cell : cells_.Iterate(CellsFilter::OnlyEnabledCells))
        if (std::ranges::any_of(
                spawners, [&](const Cell* spawner) { return spawner->coord.x == cell.coord.x; }))
            cellsWithActiveSpawnersColumns_.push_back(&cell);
    return cellsWithActiveSpawnersColumns_;
}

std::vector<Cell*> DropperContainerSpawningCells::GetTopmostCellList() {
    auto found = cellsFinderFilters_.FindCells(CellsWithActiveSpawnersColumns(), goalsTracker_);
    // Larger y is higher up, and y is expected not to be negative. With cells at y 7, 7 and 5, top
    // becomes 7 and the cell at 5 is dropped.
    int top = 0;
    for (const Cell* const cell : found) top = std::max(top, cell->coord.y);
    std::erase_if(found, [top](const Cell* cell) { return cell->coord.y < top; });
    return found;
}

// ---------------------------------------------------------------- the system
static const DropperContainer* FindDropperContainer(const PieceDefinitions& definitions) {
    const PieceDefinition* const definition = definitions.Get(DROPPER_CONTAINER_ID);
    return definition ? definition->GetComponent<DropperContainer>() : nullptr;
}

DropperContainerSystem::DropperContainerSystem(IGameBoard& gameBoard, IGoalsTracker& goalsTracker,
                                               ISpawnerSystem& spawnerSystem,
                                               IPiecesReplacer& piecesReplacerSystem)
    : gameBoard_(gameBoard),
      gravitySystem_(*gameBoard.GetSystem<IGravitySystem>()),
      piecesReplacerSystem_(piecesReplacerSystem),
      dropperContainer_(FindDropperContainer(gameBoard.Pieces().Definitions())),
      random_(gameBoard.CreateAttemptRandom()),
      enabledCellsChanged_(gameBoard.Cells().EnabledCellsChanged.Connect([this] {
          if (dropperContainerSpawningCells_) dropperContainerSpawningCells_->Invalidate();
      })) {
    // The filters are kept as a reference, so the definitions must outlive this system.
    if (dropperContainer_)
        dropperContainerSpawningCells_ = std::make_unique<DropperContainerSpawningCells>(
            spawnerSystem, goalsTracker, gameBoard.Cells(), dropperContainer_->cellsFinderFilters,
            std::string(DROPPER_CONTAINER_ID));
}

// Defined here because the header only declares IRandom, and unique_ptr needs the complete type to
// delete it.
DropperContainerSystem::~DropperContainerSystem() = default;

std::vector<Cell*> DropperContainerSystem::GetAndLockCellsToReplace(int amount) {
    std::vector<Cell*> locked;
    for (int i = 0; i < amount && dropperContainerSpawningCells_; ++i) {
        // Looked up anew for each drop, since the last lock may have used up the top row. If the
        // filters leave out locked pieces, 3 drops with 2 candidates at y 8 take both and then one
        // from the next row down that has any.
        const auto topmost = dropperContainerSpawningCells_->GetTopmostCellList();
        if (topmost.empty()) break;
        Cell* const cell = topmost[std::size_t(random_->Range(0, int(topmost.size())))];
        cell->GetPiece()->Busyness().Set<DropperContainerTargetBusyState>();
        locked.push_back(cell);
    }
    return locked;
}

// Needs a piece in each cell. BreakOpen calls it without a wait after the lock, so the pieces are
// still there.
void DropperContainerSystem::UnlockCells(const std::vector<Cell*>& busyCells) {
    for (const Cell* const cell : busyCells)
        cell->GetPiece()->Busyness().Clear<DropperContainerTargetBusyState>();
}

void DropperContainerSystem::ReplacePieces(float delay, const std::vector<Cell*>& cellsToReplace,
                                           const std::function<void()>& onPieceRemoved) {
    // Without the definition "dc", no cell can have been locked, so the list is empty and
    // dropperContainer_ isn't read.
    for (Cell* const cell : cellsToReplace)
        gameBoard_.RunLogic(piecesReplacerSystem_.ReplacePieceAfterDelay(
            dropperContainer_->pieceToSpawn, *cell, onPieceRemoved, delay));
}

bool DropperContainerSystem::IsRestOfBoardIdle() const {
    if (gravitySystem_.AnyFalling()) return false;
    for (const Piece& piece : gameBoard_.Pieces().IteratePieces(CellsFilter::OnlyEnabledCells)) {
        // Two containers waiting for cells would otherwise see each other as busy, reset their
        // quiet time again and again, and might never finish.
        const bool isWaitingToo = piece.Has<DropperContainer>() && piece.IsDying();
        if (piece.IsBusy() && !isWaitingToo && !piece.Busyness().Get<ScrollingSpawnBusyState>())
            return false;
    }
    return true;
}
