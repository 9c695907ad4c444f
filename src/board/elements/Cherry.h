// What is collected by itself as soon as nothing covers it.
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

    RecycledList<Piece*> cherries_;  // in the order in which they came
    bool isDirty_ = false;           // something may have uncovered one
    std::vector<Connection> connections_;
};
