// Leads seekers to the pieces that locked areas need.
#pragma once
#include "UnlockableAreasSystem.h"
#include "board/systems/IGameBoard.h"
#include "board/targets/PieceTargetEvaluators.h"

// OnBoardStart looks the system up once per board, and its result tells whether the board has at
// least one area.
struct TargetEvaluatorUnlockableAreas final : ValuePerPieceEvaluator {
    bool OnBoardStart(IGameBoard& board, const TargetEvaluatorsOfBoard&) override {
        unlockableAreasSystem = board.GetSystem<UnlockableAreasSystem>();
        return unlockableAreasSystem && !unlockableAreasSystem->IterateAreas().empty();
    }

    EvaluatedPieces GetEvaluatedPieces(const PieceDefinition&) const override {
        return EvaluatedPieces::OneOfAColour;
    }

    // Uses the pointer without a check, so it relies on OnBoardStart having returned true. A piece
    // that isn't a goal piece of the areas scores 0.
    int EvaluateTarget(const Piece& piece, const IGoalClassifier&, const Piece*,
                       const Piece*) const override {
        return unlockableAreasSystem->IsGoalPiece(piece) ? GetGoalWeight(piece.Definition().id) : 0;
    }

    const UnlockableAreasSystem* unlockableAreasSystem = nullptr;
};
