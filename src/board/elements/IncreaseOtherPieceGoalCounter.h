// When a spawner checks whether enough pieces are on the board, a piece with this component counts
// as several of another kind.
#pragma once
#include "board/definitions/PieceComponent.h"

struct IncreaseOtherPieceGoalCounter final : PieceComponent {
    std::string otherPiece;  // the id of its definition
    int amount = 0;

    bool IsPieceTarget(std::string_view definitionId) const { return otherPiece == definitionId; }

    void Members(MemberList& m) override {
        m("otherPiece", otherPiece);
        m("amount", amount);
    }
};
