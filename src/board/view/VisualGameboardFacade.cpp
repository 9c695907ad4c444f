#include "VisualGameboardFacade.h"

#include "board/matching/BoardInput.h"
#include "board/model/IGameBoard.h"

VisualGameboardFacade::VisualGameboardFacade(IGameBoard& gameBoard,
                                             std::unique_ptr<IVisualBoard> visualBoard)
    : gameBoard_(gameBoard),
      visualBoard_(std::move(visualBoard)),
      visualPieceCreated_(visualBoard_->VisualPieceCreated.Connect(
          [this](Piece& piece, VisualPiece& shown) { VisualPieceCreated.Raise(piece, shown); })) {}

void VisualGameboardFacade::Pause() {
    gameBoard_.Input().DisableInput();
    OnPause.Raise();
}

void VisualGameboardFacade::Unpause() {
    gameBoard_.Input().EnableInput();
    OnUnpause.Raise();
}

Vector3 VisualGameboardFacade::GetVisualPieceWorldPosition(const Piece& piece) const {
    Vector3 place;
    return visualBoard_->FindPlace(piece, place) ? place : Vector3();
}
