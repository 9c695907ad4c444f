// A seeker and another power piece: the seeker carries it to its target, where it goes off.
#pragma once
#include "IComboLogic.h"
#include "board/model/PieceLocks.h"

class IGameBoard;
class SeekerSystem;
struct SeekerPropellerMovementState;

class SeekerToAny final : public IComboLogic {
public:
    SeekerToAny(IGameBoard& gameBoard, SeekerSystem& seekerSystem)
        : gameBoard_(gameBoard), seekerSystem_(seekerSystem) {}

    void Prepare(const ComboLogicInput& input) override { input_ = input; }
    Routine Run() override;

    // These are null until Run is called.
    Piece* SeekerPiece() const { return seekerPiece_; }
    Piece* PayloadPiece() const { return payloadPiece_; }
    const std::shared_ptr<SeekerPropellerMovementState>& PropellerMovementState() const {
        return propellerMovementState_;
    }

private:
    void TakePayload();
    void DoNeighbourDamage();
    void Attack(Coord at, Piece& seeker, PieceLocks& locks);

    IGameBoard& gameBoard_;
    SeekerSystem& seekerSystem_;
    ComboLogicInput input_;
    Piece* seekerPiece_ = nullptr;
    Piece* payloadPiece_ = nullptr;
    std::shared_ptr<SeekerPropellerMovementState> propellerMovementState_;
};
