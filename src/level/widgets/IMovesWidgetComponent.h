// Shows the moves that are left.
#pragma once
#include "level/session/ILevelAttemptViewController.h"

struct IMovesWidgetComponent : ILevelAttemptViewComponent {
    virtual Node& Pivot() = 0;                       // moves fly to it, or from it
    virtual void DecreaseMoves(int decreaseBy) = 0;  // only changes the number that is shown
    virtual Routine AnimateAddedMoves(int addedMoves, int movesBeforeAddition) = 0;
};
