// A blocker full of other pieces. When it breaks, they drop into the topmost rows.
#pragma once
#include "board/definitions/PieceComponent.h"
#include "board/matching/CellsFinder.h"
#include "board/model/PieceBusyness.h"
#include "board/systems/ISystem.h"
#include "foundation/fibers/routine.h"

class Cells;
class IGameBoard;
struct IGravitySystem;
struct IPiecesReplacer;
struct IRandom;
struct ISpawnerSystem;

struct DropperContainerState final : StateBase<DropperContainerState> {};

// Marks a piece that a drop is going to replace.
struct DropperContainerTargetBusyState final : IBusyState {};

struct DropperContainer final : ComponentWithState<DropperContainerState> {
    CellsFinderFilters cellsFinderFilters;  // where drops may land
    std::string pieceToSpawn;
    int spawnAmount = 0;
    // Seconds until the container is removed, and from then on until its drops land. Together, they
    // must match the view: spawnDropsDelay in GameBoard/Pieces/dc plus the flight in
    // GameBoard/Effects/FlyingSpool.
    float delayBeforeRemovingPiece = 0, delayBeforeSpawningDrops = 0;

    void Members(MemberList& m) override;
    std::string FindMissingRequirement(const PieceDefinition& own,
                                       const PieceDefinitions& all) const override;
    void PieceInitialized(Piece& piece) const override;
};

// Finds the cells where drops can land now.
class DropperContainerSpawningCells {
public:
    DropperContainerSpawningCells(ISpawnerSystem& spawnerSystem, IGoalsTracker& goalsTracker,
                                  Cells& cells, const CellsFinderFilters& cellsFinderFilters,
                                  std::string dropperContainerID);

    std::vector<Cell*> GetTopmostCellList();
    void Invalidate() { isUpToDate_ = false; }  // for when cells have opened or closed

private:
    const std::vector<Cell*>& CellsWithActiveSpawnersColumns();
    std::vector<const Cell*> SpawnerCells() const;
    bool IsDropperContainerActiveGoal() const;

    ISpawnerSystem& spawnerSystem_;
    IGoalsTracker& goalsTracker_;
    Cells& cells_;
    const CellsFinderFilters& cellsFinderFilters_;
    const std::string dropperContainerID_;
    std::vector<Cell*> cellsWithActiveSpawnersColumns_;
    bool isUpToDate_ = false;
};

// Does nothing if there is no piece definition "dc". All containers drop the pieceToSpawn of "dc",
// even if their own differs.
class DropperContainerSystem final : public ISystem {
public:
    DropperContainerSystem(IGameBoard& gameBoard, IGoalsTracker& goalsTracker,
                           ISpawnerSystem& spawnerSystem, IPiecesReplacer& piecesReplacerSystem);
    ~DropperContainerSystem() override;

    Event<const std::vector<Cell*>&, Piece&> OnSpawnDropsFlowStart;  // the targets, the container

    // From the top row down. Returns fewer cells if there aren't enough.
    std::vector<Cell*> GetAndLockCellsToReplace(int amount);
    void UnlockCells(const std::vector<Cell*>& busyCells);
    void ReplacePieces(float delay, const std::vector<Cell*>& cellsToReplace,
                       const std::function<void()>& onPieceRemoved = {});

    // True if nothing is falling and no piece is busy. Ignores containers that wait for cells, and
    // new pieces of scrolling boards.
    bool IsRestOfBoardIdle() const;

private:
    IGameBoard& gameBoard_;
    IGravitySystem& gravitySystem_;
    IPiecesReplacer& piecesReplacerSystem_;
    const DropperContainer* const dropperContainer_;
    std::unique_ptr<DropperContainerSpawningCells> dropperContainerSpawningCells_;
    const std::unique_ptr<IRandom> random_;
    const Connection enabledCellsChanged_;
};
