// Two bombs: one large blast, after a moment in which it builds up.
#pragma once
#include "BombComboSettings.h"
#include "IComboLogic.h"
#include "board/power/BombUtility.h"

class BombToBomb final : public IComboLogic {
public:
    BombToBomb(IGameBoard& gameBoard, const BombComboSettings& settings)
        : gameBoard_(gameBoard), settings_(settings) {}

    void Prepare(const ComboLogicInput& input) override;
    Routine Run() override;
    Piece* GetActivePiece() const { return activePiece_; }  // the bomb that stays until the blast

private:
    IGameBoard& gameBoard_;
    const BombComboSettings& settings_;
    Piece* activePiece_ = nullptr;
    Blast blast_{};
};
