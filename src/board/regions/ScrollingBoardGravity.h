// Gravity on boards that scroll: pieces also fall back towards the edge where new ones come in.
#pragma once
#include "board/gravity/GravitySystem.h"

struct ScrollingLevelFeatureData;

// Holds its cells, timed blocks and filter by reference, so each of them has to live at least as
// long as the searcher.
class ScrollingBoardGravityDestinationSearcher final : public GravityDestinationSearcher {
public:
    ScrollingBoardGravityDestinationSearcher(Coord scrollDirection,
                                             const TimedCellGravityBlocks& timedBlocks,
                                             const Cells& cells, const Modifiers& gravityModifiers,
                                             const IGravityCellsFilter& cellsFilter,
                                             const IDiagonalGravityRules& diagonalGravityRules);

    bool TryFindDestination(Piece& piece, Coord& target, bool allowSideways) override;
    bool AreCellsBelowTaken(const Cell& cell) const override;

    // Finds a free cell against the scrolling direction. TryFindDestination only does this for
    // pieces that are already falling.
    bool TryFindScrollingDestination(const Piece& piece, Coord& target) const;

private:
    bool HasCallThatCanFallAbove(const Cell& cell) const;

    const Coord scrollDirection_;
    const TimedCellGravityBlocks& timedBlocks_;
    const Cells& cells_;
    const IGravityCellsFilter& cellsFilter_;
};

class ScrollingBoardGravityFallDetector final : public GravityFallDetector {
public:
    ScrollingBoardGravityFallDetector(Pieces& pieces, const std::vector<Cell*>& sortedCells,
                                      ScrollingBoardGravityDestinationSearcher& searcher,
                                      GravityFallLogic& fallLogic,
                                      const GravityBlockerTracker& blockers,
                                      const IGravityCellsFilter& gravityCellsFilter)
        : GravityFallDetector(pieces, sortedCells, searcher, fallLogic, blockers,
                              gravityCellsFilter, true),
          sortedCells_(sortedCells),
          searcher_(searcher),
          fallLogic_(fallLogic) {}

    using GravityFallDetector::DetectFalls;
    // This override would hide the base class's other DetectFalls overloads, which the
    // using-declaration above keeps visible, so the two belong together.
    void DetectFalls(GravityPriority priority) override;

private:
    // Refers to the caller's list, not a copy: a later re-sort shows up here, and the list has to
    // outlive the detector.
    const std::vector<Cell*>& sortedCells_;
    // Kept with its concrete type because TryFindScrollingDestination isn't one of the searcher's
    // overrides. As the reference is const, TryFindDestination can't be called through it.
    const ScrollingBoardGravityDestinationSearcher& searcher_;
    GravityFallLogic& fallLogic_;
};

// Reads from ScrollingLevelFeatureData, not from LevelBasicData, whether pieces may slide
// diagonally.
class ScrollingBoardGravitySystem final : public GravitySystem {
public:
    explicit ScrollingBoardGravitySystem(IGameBoard& gameBoard)
        : GravitySystem(gameBoard), gameBoard_(gameBoard) {}

    void LoadLevelData(const LevelData& levelData) override;

private:
    std::unique_ptr<IDiagonalGravityRules> CreateDiagonalGravityRules() override;
    // Needs the diagonal rules as an argument, so those have to exist first. The detector in turn
    // needs the searcher made here.
    std::unique_ptr<GravityDestinationSearcher> CreateDestinationSearcher(
        const TimedCellGravityBlocks& timedBlocks,
        const GravityDestinationSearcher::Modifiers& gravityModifiers,
        const IGravityCellsFilter& cellsFilter,
        const IDiagonalGravityRules& diagonalGravityRules) override;
    // The searcher arrives as its base type, but the constructor of
    // ScrollingBoardGravityFallDetector wants the scrolling one, so it has to be of that concrete
    // type.
    std::unique_ptr<GravityFallDetector> CreateGravityFallDetector(
        const std::vector<Cell*>& sortedCells, GravityDestinationSearcher& destinationSearcher,
        ::GravityFallLogic& fallLogic, const GravityBlockerTracker& blockers) override;

    IGameBoard& gameBoard_;
    // Null until set, and not owned through this pointer.
    const ScrollingLevelFeatureData* featureData_ = nullptr;
};
