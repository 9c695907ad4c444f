// Provides minigames with the curtain, and with the view after a win.
#pragma once
#include "foundation/fibers/routine.h"

class ILevelCompleteView;

struct IMinigamesClientUIProvider {
    virtual ~IMinigamesClientUIProvider() = default;
    virtual ILevelCompleteView& CreateLevelCompleteView() = 0;
    virtual Routine ShowTransition() = 0;       // covers the screen, unless it's covered already
    virtual Routine RemoveAllTransition() = 0;  // uncovers it
};
