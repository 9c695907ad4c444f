// Cloth under the pieces. It is hit by what leaves its cell, never by what happens beside it.
#pragma once
#include "ICarpetAttackSystem.h"
#include "board/definitions/PieceComponent.h"
#include "board/systems/ISystem.h"
#include "foundation/events/event.h"

class IGameBoard;
class Piece;

struct CarpetState final : StateOf<CarpetState> {
    float distanceFromSpawnSource = 0;    // cells
    bool isRuntimeSpawnedCarpet = false;  // else the level has it from the start

    void UnstoredMembers(MemberList& m) override {
        m("distance", distanceFromSpawnSource);
        m("spawned", isRuntimeSpawnedCarpet);
    }
};

struct Carpet final : ComponentWith<CarpetState> {};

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
