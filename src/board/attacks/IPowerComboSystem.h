// What two power pieces do when they are swapped with each other.
#pragma once
#include "foundation/events/event.h"

class Piece;
struct ComboEventInfo;  // board/combos/IComboLogic.h
struct IRandom;

struct IPowerComboSystem {
    virtual ~IPowerComboSystem() = default;
    virtual void DoCombo(Piece* moved, Piece* partner) = 0;  // nothing for a pair without a combo
    virtual bool HasLogicRunning() const = 0;
    virtual IRandom& Random() = 0;  // all magics of the board share it

    // Started: prepared, not run yet. One of the pieces may have left already.
    Event<const ComboEventInfo&> ComboStarted, ComboFinished;
};
