// Seekers hit their neighbours, take off, and fly to what the level needs most.
#pragma once
#include "board/definitions/PieceComponent.h"
#include "board/model/Coord.h"

class AttackScope;

struct Seeker final : PieceComponent {
    // In the order in which a seeker hits them.
    static constexpr Coord neighbours[] = {Coord::Left, Coord::Right, Coord::Up, Coord::Down};

    void PieceInitialized(Piece& piece) const override;

    // Hits everything else that this kind of seeker hits where it lands.
    static void HandleCustomSeekerAttackRule(Piece& seeker, Coord at, const AttackScope& attacks);
};
