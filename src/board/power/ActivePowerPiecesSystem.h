// Knows whether any power piece is still at work. Some blockers wait for quiet before they heal.
#pragma once
#include "board/systems/ISystem.h"

#include <vector>

class Piece;

class ActivePowerPiecesSystem final : public ISystem, public ITickableSystem {
public:
    void AddActivePowerPiece(Piece& piece);  // others than power pieces are ignored
    void RemoveActivePowerPiece(Piece& piece);
    bool HasActivePowerPieces() const { return hasActivePowerPieces_; }  // at the last tick
    const std::vector<Piece*>& ActivePowerPieces() const { return activePowerPieces_; }

    void Start() override { hasActivePowerPieces_ = false; }
    void Tick() override { hasActivePowerPieces_ = !activePowerPieces_.empty(); }

private:
    std::vector<Piece*> activePowerPieces_;  // in the order in which they went off
    bool hasActivePowerPieces_ = false;
};
