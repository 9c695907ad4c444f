// Gives the rest of the game access to the view of a board.
#pragma once
#include "board/view/board/VisualBoard.h"

// Serves two interfaces with one object: control of the view, and conversion between cells and
// positions. Most methods pass the call straight to the board.
class VisualGameboardFacade final : public IVisualGameboardFacade, public IGameBoardInputMapping {
public:
    // The leading :: is needed because inside this class the plain name VisualBoard means the
    // method below.
    explicit VisualGameboardFacade(::VisualBoard& visualBoard);
    ~VisualGameboardFacade() override;

    // Null once the board has been destroyed, so callers can use this to find out whether it still
    // exists.
    Node* VisualBoard() override { return visualBoard_ ? &visualBoard_->Owner() : nullptr; }
    bool AreGoalsAnimating() const override;
    bool IsAnythingPlaying() const override {
        return visualBoard_ && visualBoard_->runningAnimations.Any();
    }
    // Needs a living board, as do the other forwarding methods that don't test visualBoard_ first.
    void Press() override { visualBoard_->Press(); }
    void Pause() override;
    void Unpause() override;

    void SetBoardCamera(Camera& camera) override { visualBoard_->SetCamera(camera); }
    void CentreView(Vector2 middle) override;
    void InjectCollectGoalPanel(ICollectGoalPanel& panel) override;
    VisualPiece* CreateVisualPieceInstance(std::string_view pieceId) override;
    VisualGoalPiece* CreateVisualGoalPiece(std::string_view iconId) override;
    Vector3 GetVisualPieceWorldPosition(const Piece& piece) const override;
    Vector2 VisualTileOffset() const override;
    // The interface demands this method, but here it leaves the node where it is.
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
    // Becomes empty when the board is destroyed, unlike a plain pointer, which would dangle.
    Ref<::VisualBoard> visualBoard_;
    // Destroyed only after the destructor's body has run, so they still exist while it destroys
    // the board.
    Connection visualPieceCreated_, tapped_, pressedOutside_;
};

class VisualGameboardFacadeFactory final : public IVisualGameboardFacadeFactory {
public:
    std::unique_ptr<IVisualGameboardFacade> Create(GameBoard& gameBoard,
                                                   ILevelAttempt& levelAttempt) override;
};
