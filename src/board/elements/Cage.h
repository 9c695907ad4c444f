// Holds the piece below it in the cell: matches and power pieces break the cage first.
#pragma once
#include "board/attacks/IAttackSystem.h"
#include "board/definitions/PieceComponent.h"
#include "board/systems/ISystem.h"

struct IMatchingSystem;

// Only attacks of type Power damage it, even if its definition allows others. Matches attack it
// with this type too.
struct Cage final : PieceComponent {
    void PieceInitialized(Piece& piece) const override;
};

class CageSystem final : public ISystem {
public:
    CageSystem(const Cells& cells, IMatchingSystem& matchingSystem, IAttackSystem& attackSystem);

    Event<Piece&> OnNeibourShake;  // a cage next to a cell that was attacked with type Power

private:
    void OnWillClearCluster(RecycledList<Coord>& coordsToClear);
    void OnCellAttacked(const CellAttackInfo& attack);

    const Cells& cells_;
    IAttackSystem& attackSystem_;
    Connection willClearCluster_, cellAttacked_;
};
