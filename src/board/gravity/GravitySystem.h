// Lets pieces fall into empty cells. In each tick, this happens after spawning and before matching.
#pragma once
#include "GravityBlockerTracker.h"
#include "GravityCellFilters.h"
#include "GravityDestinationSearcher.h"
#include "GravityFallDetector.h"
#include "GravityFallLogic.h"
#include "TimedCellGravityBlocks.h"
#include "board/systems/ISystem.h"

// Owns the parts of gravity for one board and offers them to other systems through IGravitySystem.
// Filters, modifiers and timed blocks exist from construction, so they can be filled before the
// start. The detector and the fall logic only exist after Start, which is why the inline queries
// check for null. Other kinds of boards replace single parts by overriding the Create methods.
class IGameBoard;
struct ISpawnerSystem;

class GravitySystem : public ISystem,
                      public ITickableSystem,
                      public ILevelDataLoadingSystem,
                      public IWorkingSystem,
                      public IGravitySystem {
public:
    explicit GravitySystem(IGameBoard& gameBoard);

    void LoadLevelData(const LevelData& levelData) override;
    void Start() override;
    void Tick() override;
    // Covers only pieces that wait for a blocked cell. Pieces in motion are reported by
    // AnyFalling.
    bool IsBusy() const override { return fallDetector_ && fallDetector_->IsAnyWaiting(); }

    bool AnyFalling() const override { return fallLogic_ && fallLogic_->AnyFalling(); }
    const IGravityCellsFilter& GravityCellsFilter() const override { return gravityCellFilters_; }
    void RegisterGravityCellsFilter(const IGravityCellsFilter& filter) override;
    ::GravityFallLogic* GravityFallLogic() override { return fallLogic_.get(); }
    void BlockCellForSeconds(Coord at, float seconds) override;
    bool IsCellOccupiedByFall(const Cell* cell) const override;
    bool IsCellGravityBlocked(const Cell* cell) const override;
    void AddGravityModifier(IGravityModifier& modifier) override;

protected:
    // Overridden by other kinds of boards. Called once, when the board starts.
    virtual std::unique_ptr<IDiagonalGravityRules> CreateDiagonalGravityRules();
    // Mustn't return null, because Start dereferences the result.
    virtual std::unique_ptr<GravityDestinationSearcher> CreateDestinationSearcher(
        const TimedCellGravityBlocks& timedBlocks,
        const GravityDestinationSearcher::Modifiers& gravityModifiers,
        const IGravityCellsFilter& cellsFilter, const IDiagonalGravityRules& diagonalGravityRules);
    virtual std::unique_ptr<GravityFallDetector> CreateGravityFallDetector(
        const std::vector<Cell*>& sortedCells, GravityDestinationSearcher& destinationSearcher,
        ::GravityFallLogic& fallLogic, const GravityBlockerTracker& blockers);

private:
    void OnCellsChanged();

    IGameBoard& gameBoard_;
    const GravitySystemSettings& settings_;
    GravityCellFilters gravityCellFilters_;
    GravityDestinationSearcher::Modifiers gravityModifiers_;
    TimedCellGravityBlocks timedBlocks_;
    // Applies if the level has no basic data.
    bool diagonalEnabled_ = true;

    // Set by Start.
    ISpawnerSystem* spawnerSystem_ = nullptr;
    // From here on, each part is declared after those it refers to. Members are destroyed in
    // reverse, so no part outlives what it uses.
    std::unique_ptr<GravityBlockerTracker> blockers_;
    std::unique_ptr<IDiagonalGravityRules> diagonalRules_;
    std::unique_ptr<GravityDestinationSearcher> destinationSearcher_;
    // The fall logic and the detector hold references to this vector, so it is refilled and never
    // replaced by another.
    std::vector<Cell*> sortedCells_;
    std::unique_ptr<::GravityFallLogic> fallLogic_;
    std::unique_ptr<GravityFallDetector> fallDetector_;
    Connection pieceLanded_, enabledCellsChanged_;
};
