// Bombs clear the square that their SquareAttackFormation describes.
#pragma once
#include "board/definitions/PieceComponent.h"

struct Bomb final : PieceComponent {
    float blastUnitPerSecond = 1;  // cells

    void Members(MemberList& m) override { m("blastUnitPerSecond", blastUnitPerSecond); }
    std::string FindMissingRequirement(const PieceDefinition& own,
                                       const PieceDefinitions&) const override;
    void PieceInitialized(Piece& piece) const override;
};
