// Lights up the whole background of the board, a few times in a row.
#pragma once
#include "board/view/board/VisualBoard.h"
#include "board/view/surfaces/TileMesh.h"
#include "foundation/values/curve.h"

class VisualBoardBackgroundHighlight : public VisualSystem {
public:
    void Members(MemberList& m) override;
    void Initialize(GameBoard& gameBoard, VisualBoard& visualBoard) override;

    Routine Highlight();
    void Reset();

private:
    Ref<TileMesh> tileMesh_;
    float durationPerIteration_ = 0;  // seconds
    int iterations_ = 0;
    Curve fadeCurve_;  // its time runs from 0 to 1 in each iteration
};
