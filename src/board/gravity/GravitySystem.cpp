/*
 * Builds the parts of gravity when the board starts, and runs them in a fixed order in each tick.
 * LoadLevelData has to come before Start, because the diagonal setting is read while the parts are
 * created. The detector and the fall logic share one sorted cell list, which OnCellsChanged
 * refills. Most other methods pass calls on to the filters, the timed blocks or the fall logic.
 */
#include "GravitySystem.h"

#include "DiagonalGravityRules.h"
#include "GravityCellSorter.h"
#include "GravitySystemSettings.h"
#include "board/level/LevelBasicData.h"
#include "board/level/LevelData.h"
#include "board/model/Pieces.h"
#include "board/spawning/ISpawnerSystem.h"
#include "board/systems/IGameBoard.h"

GravitySystem::GravitySystem(IGameBoard& gameBoard)
    : gameBoard_(gameBoard),
      settings_(gameBoard.Setup().GetRequired<GravitySystemSettings>()),
      timedBlocks_(gameBoard.Cells()) {}

void GravitySystem::LoadLevelData(const LevelData& levelData) {
    // Without basic data, diagonal gravity stays on.
    if (const auto* const basic = levelData.GetData<LevelBasicData>())
        diagonalEnabled_ = basic->enableDiagonalGravity;
}

void GravitySystem::Start() {
    Pieces& pieces = gameBoard_.Pieces();
    // Has to be set before the diagonal rules are created and the cells are sorted, because both
    // dereference it.
    spawnerSystem_ = gameBoard_.GetSystem<ISpawnerSystem>();
    blockers_ = std::make_unique<GravityBlockerTracker>(pieces);
    diagonalRules_ = CreateDiagonalGravityRules();
    destinationSearcher_ = CreateDestinationSearcher(timedBlocks_, gravityModifiers_,
                                                     gravityCellFilters_, *diagonalRules_);
    // The leading colons are needed because this class has a method with the same name as the
    // type.
    fallLogic_ = std::make_unique<::GravityFallLogic>(pieces, sortedCells_, timedBlocks_,
                                                      *destinationSearcher_, settings_);
    fallDetector_ =
        CreateGravityFallDetector(sortedCells_, *destinationSearcher_, *fallLogic_, *blockers_);
    // Passes the event on, so listeners can connect to this system before fallLogic_ exists.
    pieceLanded_ =
        fallLogic_->PieceLanded.Connect([this](Piece& piece) { PieceLanded.Raise(piece); });
    enabledCellsChanged_ =
        gameBoard_.Cells().EnabledCellsChanged.Connect([this] { OnCellsChanged(); });
    // Sorts for the first time. Until then, the list that the parts refer to is empty.
    OnCellsChanged();
}

// Called at the start, and when cells open or close. Falling pieces keep falling.
void GravitySystem::OnCellsChanged() {
    timedBlocks_.Clear();
    // Comes before sorting, because the sorter works with this searcher.
    destinationSearcher_->ResetDirections();
    // Assigns to the same vector, so the references in the detector and the fall logic see the new
    // order.
    sortedCells_ = GravityCellSorter::SortCells(gameBoard_.Cells(), *destinationSearcher_,
                                                *spawnerSystem_, gravityCellFilters_);
}

void GravitySystem::Tick() {
    // Detection comes first, so a fall that starts here already moves in the same tick.
    fallDetector_->DetectFalls();
    fallLogic_->Tick();
    timedBlocks_.Tick();
}

std::unique_ptr<IDiagonalGravityRules> GravitySystem::CreateDiagonalGravityRules() {
    // Returns an object even when diagonals are off, because Start dereferences the result.
    if (!diagonalEnabled_) return std::make_unique<DisabledDiagonalGravityRules>();
    return std::make_unique<DiagonalGravityRules>(gameBoard_.Cells(), gravityCellFilters_,
                                                  *spawnerSystem_);
}

std::unique_ptr<GravityDestinationSearcher> GravitySystem::CreateDestinationSearcher(
    const TimedCellGravityBlocks& timedBlocks,
    const GravityDestinationSearcher::Modifiers& gravityModifiers,
    const IGravityCellsFilter& cellsFilter, const IDiagonalGravityRules& diagonalGravityRules) {
    return std::make_unique<GravityDestinationSearcher>(
        gameBoard_.Cells(), timedBlocks, gravityModifiers, cellsFilter, diagonalGravityRules);
}

std::unique_ptr<GravityFallDetector> GravitySystem::CreateGravityFallDetector(
    const std::vector<Cell*>& sortedCells, GravityDestinationSearcher& destinationSearcher,
    ::GravityFallLogic& fallLogic, const GravityBlockerTracker& blockers) {
    return std::make_unique<GravityFallDetector>(gameBoard_.Pieces(), sortedCells,
                                                 destinationSearcher, fallLogic, blockers,
                                                 gravityCellFilters_, diagonalEnabled_);
}

void GravitySystem::RegisterGravityCellsFilter(const IGravityCellsFilter& filter) {
    gravityCellFilters_.RegisterGravityCellsFilter(filter);
}

void GravitySystem::BlockCellForSeconds(Coord at, float seconds) {
    timedBlocks_.BlockCellForSeconds(at, seconds);
}

// Can only be called after Start, unlike AnyFalling, which checks for a missing fall logic.
bool GravitySystem::IsCellOccupiedByFall(const Cell* cell) const {
    return fallLogic_->IsCellOccupiedByFall(cell);
}

// True if the filters refuse the cell or a timed block closes it. A piece in the cell isn't
// considered here. The filters are asked first, so the cell is only dereferenced once they have
// accepted it.
bool GravitySystem::IsCellGravityBlocked(const Cell* cell) const {
    return !gravityCellFilters_.CanCellBeUsedForGravity(cell) ||
           timedBlocks_.IsCellGravityBlocked(cell->coord);
}

// Keeps a pointer without owning it, so the modifier has to stay alive as long as gravity uses it.
void GravitySystem::AddGravityModifier(IGravityModifier& modifier) {
    gravityModifiers_.push_back(&modifier);
}
