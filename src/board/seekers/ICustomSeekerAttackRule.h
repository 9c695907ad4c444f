// A component of a seeker that hits more than the cell in which it lands.
#pragma once

class AttackScope;
class Piece;
struct Coord;

struct ICustomSeekerAttackRule {
    virtual ~ICustomSeekerAttackRule() = default;

    // The landed seeker holds nothing any more in that cell.
    virtual void Handle(Piece& seeker, Coord at, const AttackScope& attacks) const = 0;
};
