// Seekers hit what lies beside them, lift off, and fly to what the level needs most.
#pragma once
#include "board/definitions/PieceComponent.h"
#include "board/model/Coord.h"

class AttackScope;

struct Seeker final : PieceComponent {
    // In the order in which a seeker hits them.
    static constexpr Coord neighbours[] = {Coord::Left, Coord::Right, Coord::Up, Coord::Down};

    void PieceInitialized(Piece& piece) const override;

    // What this kind of seeker hits besides, where it has landed.
    static void HandleCustomSeekerAttackRule(Piece& seeker, Coord at, const AttackScope& attacks);
};
