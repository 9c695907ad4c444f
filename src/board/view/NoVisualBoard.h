// Boards that nobody draws.
#pragma once
#include "IVisualBoard.h"

// Stands in for a drawn board, so that the rules can run without nodes or a camera. Callers must
// accept null for the root node and for pieces.
struct NoVisualBoard final : IVisualBoard {
    Node* RootNode() override { return nullptr; }
    void SetCamera(Camera&) override {}
    VisualPiece* CreateVisualPieceInstance(std::string_view) override { return nullptr; }
    // Leaves the place unchanged; only the result tells that there is none.
    bool FindPlace(const Piece&, Vector3&) const override { return false; }
    bool AreGoalsAnimating() const override { return false; }
    void SetCollectGoalPanel(ICollectGoalPanel&) override {}
    VisualPiece* CreateGoalPiece(std::string_view) override { return nullptr; }

    // Stands for "no cell", as in ScreenPosToCoord.
    Coord InputToCoord() const override { return {-1, -1}; }
    Vector2 CoordToScreenPoint(Coord) const override { return {}; }
    Vector2 CoordToViewportPoint(Coord) const override { return {}; }
    Vector3 CoordToWorldPos(Coord) const override { return {}; }
    Coord ScreenPosToCoord(Vector2) const override { return {-1, -1}; }
};

// Ignores both arguments, so the boards it makes hold no references to them.
struct NoVisualBoardFactory final : IVisualBoardFactory {
    std::unique_ptr<IVisualBoard> Create(IGameBoard&, ILevelAttempt&) override {
        return std::make_unique<NoVisualBoard>();
    }
};
