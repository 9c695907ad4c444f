// The drawn board, as its facade uses it.
#pragma once
#include "board/play/IVisualGameboardFacade.h"

struct IVisualBoard : IGameBoardInputMapping {
    virtual Node* RootNode() = 0;
    virtual void SetCamera(Camera& camera) = 0;
    virtual VisualPiece* CreateVisualPieceInstance(std::string_view pieceId) = 0;
    virtual bool FindPlace(const Piece& piece, Vector3& place) const = 0;  // false: it isn't shown

    // Collected pieces fly to the panel.
    virtual bool AreGoalsAnimating() const = 0;
    virtual void SetCollectGoalPanel(ICollectGoalPanel& panel) = 0;
    virtual VisualPiece* CreateGoalPiece(std::string_view pieceId) = 0;

    Event<Piece&, VisualPiece&> VisualPieceCreated;
};

struct IVisualBoardFactory {
    virtual ~IVisualBoardFactory() = default;
    virtual std::unique_ptr<IVisualBoard> Create(IGameBoard& gameBoard,
                                                 ILevelAttempt& levelAttempt) = 0;
};
