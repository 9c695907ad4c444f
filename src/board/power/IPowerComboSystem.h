// What two power pieces do when they are swapped with each other.
#pragma once

class Piece;

struct IPowerComboSystem {
    virtual ~IPowerComboSystem() = default;
    virtual void DoCombo(Piece* moved, Piece* partner) = 0;  // nothing for a pair without a combo
};
