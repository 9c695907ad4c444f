// Lists the power pieces that have gone off and are still active. Some blockers only heal when
// there are none.
#pragma once
#include "board/systems/ISystem.h"

#include <vector>

class Piece;

class ActivePowerPiecesSystem final : public ISystem, public ITickableSystem {
public:
    void AddActivePowerPiece(Piece& piece);  // ignores all but power pieces
    void RemoveActivePowerPiece(Piece& piece);
    bool HasActivePowerPieces() const { return hasActivePowerPieces_; }  // as of the last tick
    const std::vector<Piece*>& ActivePowerPieces() const { return activePowerPieces_; }

    void Start() override { hasActivePowerPieces_ = false; }
    void Tick() override { hasActivePowerPieces_ = !activePowerPieces_.empty(); }

private:
    std::vector<Piece*> activePowerPieces_;  // in the order in which they went off
    bool hasActivePowerPieces_ = false;
};
