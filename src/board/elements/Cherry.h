// Pieces that are collected automatically as soon as nothing covers them.
#pragma once
#include "board/attacks/IAttackSystem.h"
#include "board/definitions/PieceComponent.h"
#include "board/systems/ISystem.h"

class Pieces;

struct Cherry final : PieceComponent {};

class CherryCollectorSystem final : public ISystem, public ITickableSystem, public IHashedSystem {
public:
    CherryCollectorSystem(Pieces& pieces, IAttackSystem& attackSystem);

    void Tick() override;
    void Members(MemberList& m) override { m("dirty", isDirty_); }

private:
    void SearchForFreeCherries();

    RecycledList<Piece*> cherries_;  // in the order in which they were added
    bool isDirty_ = false;           // a cherry may have been uncovered
    std::vector<Connection> connections_;
};
