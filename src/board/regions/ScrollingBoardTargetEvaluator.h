// On scrolling boards, leads seekers to where it's most urgent: the far edge.
#pragma once
#include "ScrollingBoardSystem.h"
#include "board/definitions/TargetEvaluator.h"
#include "board/model/Cell.h"
#include "board/systems/IGameBoard.h"

struct ScrollingBoardTargetEvaluator final : TargetEvaluator {
    int baseValue = 10;  // for each row, counted towards the far edge

    void Members(MemberList& m) override { m("baseValue", baseValue); }

    bool OnBoardStart(IGameBoard& board, const TargetEvaluatorsOfBoard&) override {
        scrollingBoardSystem = board.GetSystem<ScrollingBoardSystem>();
        return scrollingBoardSystem != nullptr;
    }

    int EvaluateTarget(const Piece& piece, const IGoalClassifier&, const Piece*,
                       const Piece*) const override {
        const Cell* const cell = piece.Cell();
        return cell ? scrollingBoardSystem->GetScrollHeight(cell->coord) * baseValue : 0;
    }

    const ScrollingBoardSystem* scrollingBoardSystem = nullptr;
};
