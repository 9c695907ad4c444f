// A seeker that lands on a plain piece hits the carpet below it as well.
#pragma once
#include "ICustomSeekerAttackRule.h"
#include "board/definitions/PieceComponent.h"

struct CarpetAttackRule final : PieceComponent, ICustomSeekerAttackRule {
    void Handle(Piece& seeker, Coord at, const AttackScope& attacks) const override;
};
