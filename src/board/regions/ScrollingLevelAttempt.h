// An attempt at a scrolling level. Who lets the pieces get to the far edge has failed.
#pragma once
#include "board/goals/BaseLevelAttempt.h"

class ScrollingBoardSystem;

class ScrollingLevelAttemptData final : public ILevelAttemptData {
public:
    explicit ScrollingLevelAttemptData(const ScrollingBoardSystem& scrollingBoardSystem)
        : scrollingBoardSystem_(scrollingBoardSystem) {}

    float NormalizedDistanceToFailZone() const;  // from 1, on an empty board, to 0
    float ScrollSpeed() const;                   // cells per second

private:
    const ScrollingBoardSystem& scrollingBoardSystem_;
};

// The board scrolls from its beginning on, until it is won.
class ScrollingLevelAttempt final : public BaseLevelAttempt {
public:
    ScrollingLevelAttempt(IGameBoard& gameBoard, ScrollingBoardSystem& scrollingBoardSystem);

    bool RequiresPreGameSpawnMask() const override { return true; }
    Routine RunAttempt(EnumeratorResult<BoardState> result) override;

private:
    BoardState Judge() override;
    ILevelAttemptData* FindData(const std::type_info& type) const override;

    ScrollingBoardSystem& scrollingBoardSystem_;
    mutable ScrollingLevelAttemptData scrollingLevelAttemptData_;
};
