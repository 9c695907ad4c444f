// What two power pieces do when they are swapped with each other.
#pragma once
#include "foundation/events/event.h"

class Piece;
struct ComboEventInfo;  // board/combos/IComboLogic.h
struct IRandom;

struct IPowerComboSystem {
    virtual ~IPowerComboSystem() = default;
    virtual void DoCombo(Piece* moved, Piece* partner) = 0;  // ignores pairs without a combo
    virtual bool HasLogicRunning() const = 0;
    virtual IRandom& Random() = 0;  // shared by all magics that go off without a combo

    // ComboStarted is raised after the combo has been prepared, but before it runs. One of the
    // pieces may already have been removed.
    Event<const ComboEventInfo&> ComboStarted, ComboFinished;
};
