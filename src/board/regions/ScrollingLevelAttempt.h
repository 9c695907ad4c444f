// An attempt at a scrolling level. The player fails if the pieces get too close to the far edge.
#pragma once
#include "board/goals/BaseLevelAttempt.h"

class ScrollingBoardSystem;

class ScrollingLevelAttemptData final : public ILevelAttemptData {
public:
    explicit ScrollingLevelAttemptData(const ScrollingBoardSystem& scrollingBoardSystem)
        : scrollingBoardSystem_(scrollingBoardSystem) {}

    float NormalizedDistanceToFailZone() const;  // 1 on an empty board, 0 at the far edge
    float ScrollSpeed() const;                   // cells per second

private:
    const ScrollingBoardSystem& scrollingBoardSystem_;
};

// The board scrolls from the start of the attempt until the goals are reached.
class ScrollingLevelAttempt final : public BaseLevelAttempt {
public:
    ScrollingLevelAttempt(IGameBoard& gameBoard, ScrollingBoardSystem& scrollingBoardSystem);

    bool RequiresPreGameSpawnMask() const override { return true; }
    Routine RunAttempt(EnumeratorResult<BoardState> result) override;

private:
    BoardState UpdateState() override;
    ILevelAttemptData* FindData(const std::type_info& type) const override;

    ScrollingBoardSystem& scrollingBoardSystem_;
    mutable ScrollingLevelAttemptData scrollingLevelAttemptData_;
};
