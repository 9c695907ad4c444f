// Lets a seeker hit more than the cell in which it lands.
#pragma once

class AttackScope;
class Piece;
struct Coord;

struct ICustomSeekerAttackRule {
    virtual ~ICustomSeekerAttackRule() = default;

    // When this is called, the seeker no longer holds the pieces in that cell.
    virtual void Handle(Piece& seeker, Coord at, const AttackScope& attacks) const = 0;
};
