// Cloth under the pieces. It's hit when an ordinary piece on top of it is matched or destroyed, and
// by power pieces that go off there. Other power hits only reach it if no piece above takes them.
// Matches next to it have no effect.
#pragma once
#include "ICarpetAttackSystem.h"
#include "board/definitions/PieceComponent.h"
#include "board/systems/ISystem.h"
#include "foundation/events/event.h"

class IGameBoard;
class Piece;

struct CarpetState final : StateBase<CarpetState> {
    float distanceFromSpawnSource = 0;    // cells
    bool isRuntimeSpawnedCarpet = false;  // false: part of the level from the start

    void TransientMembers(MemberList& m) override {
        m("distance", distanceFromSpawnSource);
        m("spawned", isRuntimeSpawnedCarpet);
    }
};

struct Carpet final : ComponentWithState<CarpetState> {};

class CarpetAttackSystem final : public ISystem, public ICarpetAttackSystem {
public:
    explicit CarpetAttackSystem(IGameBoard& gameBoard);

    void TryHitCell(const Cell* cell) override;
    void TryHitCoord(Coord at) override;

private:
    void PieceRemoved(const Piece& piece);

    IGameBoard& gameBoard_;
    Connection removed_;
};
