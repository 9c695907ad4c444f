/*
 * Goes through the level's regions in order, with one open at a time. LoadLevelData must run
 * before Start: it fetches the regions and registers this system as a filter for cells and
 * gravity, and Start opens the first one. Tick then opens the next whenever its conditions hold.
 * Other systems' questions are answered from currentRegion_ and gravityEnabledCells_, which change
 * together in Open.
 */
#include "LevelRegionSystem.h"

#include "Held.h"
#include "IDontDestroyOnRegionChange.h"
#include "IPieceRegionLogic.h"
#include "board/goals/IGoalsTracker.h"
#include "board/gravity/Gravity.h"
#include "board/level/LevelData.h"
#include "board/model/Pieces.h"
#include "board/systems/IBoardStability.h"
#include "board/systems/IGameBoard.h"

#include <algorithm>

LevelRegionSystem::LevelRegionSystem(IGameBoard& gameBoard, IGravitySystem& gravitySystem)
    : gameBoard_(gameBoard), gravitySystem_(gravitySystem) {}

void LevelRegionSystem::LoadLevelData(const LevelData& levelData) {
    levelRegions_ = levelData.GetData<LevelRegions>();
    if (NumRegions() == 0) return;
    gravitySystem_.RegisterGravityCellsFilter(*this);
    gameBoard_.Cells().RegisterDisabledCellPredicate(*this);
}

void LevelRegionSystem::Start() {
    goalsTracker_ = gameBoard_.GetSystem<IGoalsTracker>();
    stability_ = gameBoard_.Stability();
    if (NumRegions() > 0) Open(0);
}

// ---------------------------------------------------------------- the regions
std::span<const LevelRegion> LevelRegionSystem::IterateRegions() const {
    if (!levelRegions_) return {};
    return levelRegions_->regions;
}

// Null until Start has opened the first region, and on levels without regions.
const LevelRegion* LevelRegionSystem::ActiveRegion() const {
    return currentRegion_ >= 0 && currentRegion_ < NumRegions()
               ? &levelRegions_->regions[std::size_t(currentRegion_)]
               : nullptr;
}

const LevelRegion* LevelRegionSystem::LastRegion() const {
    return NumRegions() > 0 ? &levelRegions_->regions.back() : nullptr;
}

// Compares areas, not sides: 8 by 9 wins over 10 by 7, so the result may be narrower than another
// region. The first of equal areas wins, and without regions it is 1 by 1.
Vector2 LevelRegionSystem::GetLargestRegionBounds() const {
    Vector2 largest{1, 1};
    float largestArea = 0;
    for (const LevelRegion& region : IterateRegions()) {
        const Vector2 size = region.GetSize();
        if (size.x * size.y <= largestArea) continue;
        largest = size;
        largestArea = size.x * size.y;
    }
    return largest;
}

// ---------------------------------------------------------------- open cells
bool LevelRegionSystem::IsInActiveRegion(Coord at) const {
    // Without an active region, each cell counts as open.
    const LevelRegion* const active = ActiveRegion();
    return !active || active->Contains(at);
}

bool LevelRegionSystem::IsCellDisabled(const Cell* cell) const {
    return !cell || !IsInActiveRegion(cell->coord);
}

// Unlike IsCellDisabled, this needs a cell that isn't null once there are regions.
bool LevelRegionSystem::CanCellBeUsedForGravity(const Cell* cell) const {
    return NumRegions() == 0 || gravityEnabledCells_.Get(cell->coord);
}

// Built anew at each opening, because the result depends on which region is active. Where regions
// overlap, one that lets pieces fall is enough.
void LevelRegionSystem::FindGravityCells() {
    const Cells& cells = gameBoard_.Cells();
    gravityEnabledCells_ = PerCell<bool>(cells);
    const auto letsFall = [this](const LevelRegion& region) {
        return region.allowGravityWhenInactive || &region == ActiveRegion();
    };
    for (const Cell& cell : cells.Iterate(CellsFilter::AllCells))
        for (const LevelRegion& region : IterateRegions())
            if (region.Contains(cell.coord) && letsFall(region))
                gravityEnabledCells_.Set(cell.coord, true);
}

// The index must be set before FindGravityCells, which reads it, and both before the events, so
// that listeners already see the new region.
void LevelRegionSystem::Open(int region) {
    currentRegion_ = region;
    hasOpenedRegion_ = true;
    FindGravityCells();
    ActiveRegionChanged.Raise(*ActiveRegion());
    gameBoard_.Cells().InvokeEnabledCellsChanged();
}

// ---------------------------------------------------------------- changing regions
void LevelRegionSystem::Tick() {
    // Cleared before the checks, since ListHeldPieces asks working systems whether they're busy,
    // and this is one of them.
    hasOpenedRegion_ = false;
    // The last region never advances: of three, index 2 fails the test 3 < 3. The two checks that
    // walk the whole board come last, so they only run when the others have passed.
    if (currentRegion_ + 1 < NumRegions() && stability_->IsBoardStable() &&
        !gravitySystem_.AnyFalling() && IsActiveRegionComplete() &&
        ListHeldPieces(gameBoard_).empty())
        Advance();
}

// With no registered logic, all_of is true and the pieces alone decide.
bool LevelRegionSystem::IsActiveRegionComplete() const {
    const auto agrees = [this](const IRegionProgressionLogic* logic) {
        return logic->CanAdvanceRegion(*ActiveRegion());
    };
    if (!std::ranges::all_of(progressionLogics_, agrees)) return false;
    for (const Cell& cell : gameBoard_.Cells().Iterate(CellsFilter::AllCells))  // even locked ones
        if (ActiveRegion()->Contains(cell.coord) && BlocksAdvance(cell)) return false;
    return true;
}

// One blocking piece is enough, but only in a cell that counts towards an active goal.
bool LevelRegionSystem::BlocksAdvance(const Cell& cell) const {
    if (!goalsTracker_->CellContributesTowardsActiveGoal(cell)) return false;
    for (const Piece& piece : cell.IteratePieces()) {
        const auto* const logic = piece.Definition().FindComponentImplementing<IPieceRegionLogic>();
        if (!logic || logic->PieceIsBlockingRegionAdvance(piece)) return true;
    }
    return false;
}

// Listeners of RegionCompleted still find the old region active and its pieces in place. The
// reference stays valid after the index changes, since it points into the level's list.
void LevelRegionSystem::Advance() {
    const LevelRegion& done = *ActiveRegion();
    RegionCompleted.Raise(done);
    if (done.allowGravityWhenInactive) RemoveFallBlockers(done);
    Open(currentRegion_ + 1);
}

void LevelRegionSystem::RemoveFallBlockers(const LevelRegion& region) {
    Pieces& pieces = gameBoard_.Pieces();
    // Collected first, so that no piece is removed while the loop still runs over them.
    std::vector<Piece*> stopping;
    for (Piece& piece : pieces.IteratePieces(CellsFilter::AllCells))
        if (piece.Cell() && region.Contains(piece.Cell()->coord) && !piece.Has<Gravity>() &&
            !piece.Definition().FindComponentImplementing<IDontDestroyOnRegionChange>())
            stopping.push_back(&piece);
    for (Piece* const piece : stopping) pieces.Remove(*piece);
}
