#pragma once
#include "IVisualBoard.h"

class VisualGameboardFacade final : public IVisualGameboardFacade, public IGameBoardInputMapping {
public:
    VisualGameboardFacade(IGameBoard& gameBoard, std::unique_ptr<IVisualBoard> visualBoard);

    Node* VisualBoard() override { return visualBoard_->RootNode(); }
    bool AreGoalsAnimating() const override { return visualBoard_->AreGoalsAnimating(); }
    void Pause() override;
    void Unpause() override;

    void SetBoardCamera(Camera& camera) override { visualBoard_->SetCamera(camera); }
    void InjectCollectGoalPanel(ICollectGoalPanel& panel) override {
        visualBoard_->SetCollectGoalPanel(panel);
    }

    VisualPiece* CreateVisualPieceInstance(std::string_view pieceId) override {
        return visualBoard_->CreateVisualPieceInstance(pieceId);
    }

    VisualPiece* CreateVisualGoalPiece(std::string_view pieceId) override {
        return visualBoard_->CreateGoalPiece(pieceId);
    }

    Vector3 GetVisualPieceWorldPosition(const Piece& piece) const override;
    Vector2 VisualTileOffset() const override { return {}; }  // no board scrolls yet
    void InsertIntoArea(Node&, Vector2, const FitAreaParameters&) override {}

    Coord InputToCoord() const override { return visualBoard_->InputToCoord(); }
    Vector2 CoordToScreenPoint(Coord coord) const override {
        return visualBoard_->CoordToScreenPoint(coord);
    }

    Vector2 CoordToViewportPoint(Coord coord) const override {
        return visualBoard_->CoordToViewportPoint(coord);
    }

    Vector3 CoordToWorldPos(Coord coord) const override {
        return visualBoard_->CoordToWorldPos(coord);
    }

    Coord ScreenPosToCoord(Vector2 screenPos) const override {
        return visualBoard_->ScreenPosToCoord(screenPos);
    }

private:
    IGameBoard& gameBoard_;
    const std::unique_ptr<IVisualBoard> visualBoard_;
    Connection visualPieceCreated_;
};

class VisualGameboardFacadeFactory final : public IVisualGameboardFacadeFactory {
public:
    explicit VisualGameboardFacadeFactory(IVisualBoardFactory& visualBoards)
        : visualBoards_(visualBoards) {}

    std::unique_ptr<IVisualGameboardFacade> Create(IGameBoard& gameBoard,
                                                   ILevelAttempt& levelAttempt) override {
        return std::make_unique<VisualGameboardFacade>(
            gameBoard, visualBoards_.Create(gameBoard, levelAttempt));
    }

private:
    IVisualBoardFactory& visualBoards_;
};
